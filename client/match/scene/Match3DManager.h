// Hands a match over to playback, and changes its stages for the match scene.
#pragma once

#include "client/framework/scene/SingletonBehaviour.h"
#include "client/match/playback/MatchConfig.h"

namespace match { class MatchComponent; }

namespace Qm {

class Match3DManager : public SingletonBehaviour<Match3DManager> {
    COMPONENT(Match3DManager, Component)

    Ref<match::MatchComponent> _match;

    void OnCreated() override { SetupUniqueComponent(); }

public:
    Answer<bool> SetUp(std::shared_ptr<match::MatchConfig> config);    // false if there is no match: the player knows why
    Routine SetStage(std::string stageId, std::function<void()> onFinished);   // it lies there, paused, until PlayStage
    void PlayStage();
    void Reset();
};

}    // namespace Qm
