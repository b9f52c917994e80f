// What everybody in a match reaches: ask for it at the moment of use, as the next match has another.
#pragma once

#include "client/match/playback/MatchPlaybackConfig.h"
#include "engine/asset/Store.h"

namespace engine { class Camera; }

namespace match {

namespace ai { class AI; }
class PlayerAnimationDBCore;
namespace data { class MatchData; }
namespace playback { class MatchPlayback; }
namespace stats { class MatchStats; }
struct MatchConfig;

struct MatchCommon {
    std::shared_ptr<playback::MatchPlayback> PlaybackManager;
    std::shared_ptr<ai::AI> AI;
    Ref<Object> RootTransform;                     // all objects of the match are below it
    Ref<engine::Camera> Camera;                    // that shows them
    std::shared_ptr<const match::MatchConfig> MatchConfig;
    std::shared_ptr<MatchPlaybackConfig> Config;
    std::shared_ptr<stats::MatchStats> Stats;
    std::shared_ptr<data::MatchData> Data;
    std::shared_ptr<const Store> PanelDB;          // what its display may have: see hud/
    std::shared_ptr<const Store> StageDB, CameraDB, CutSceneDB, EffectDB, SkillEffectDB;
    std::shared_ptr<const PlayerAnimationDBCore> AnimationDB;

    static void Init();                            // an empty one for a new match
    static void Quit();                            // lets go of all that the match had
    static bool IsUsed();                          // a new match waits until the last one has let go
    static MatchCommon& Common();
};

}    // namespace match
