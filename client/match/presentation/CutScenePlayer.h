// Plays a cut scene: what cameras, players and things do for a while. There are none yet, so every one is over at once.
#pragma once

#include "client/Client.h"
#include "engine/asset/Asset.h"

namespace match::cutscene {

struct CutScene : Asset { RECORD() };

// Whom a track of a cut scene moves. Those of eleven are numbered from here on.
enum class CutSceneTrackTarget {
    None = 0, Camera = 1, Ball = 2, PlayerHome1 = 3, PlayerAway1 = 14, OurTeam1 = 25, TheirTeam1 = 36, In1 = 47, Out1 = 58, Target = 69,
    Sub1 = 70, Referee1 = 81, OurTeamSomeone1 = 84, TheirTeamSomeone1 = 95, Object0 = 16384,
};
using TargetSelector = std::function<Ref<Object>(CutSceneTrackTarget)>;

class CutScenePlayer {
public:
    CutScenePlayer(std::shared_ptr<const CutScene> scene, TargetSelector selector, bool mirrorLeftRight, bool mirrorHomeAway, bool allowScaling) {}

    bool Loop = false;
    std::function<void()> OnTakeStarted;
    bool IsReady() const { return true; }
    bool IsFinished() const { return true; }
    double UpdateDelta(double seconds) { return seconds; }    // gives back what it didn't use
};

}    // namespace match::cutscene
