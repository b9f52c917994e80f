// Plays a cut scene. For now its time goes by, and nobody moves.
#pragma once

#include "client/match/presentation/CutScene.h"

namespace match::cutscene {

// Whom a track of a cut scene moves. Those of eleven are numbered from here on.
enum class CutSceneTrackTarget {
    None = 0, Camera = 1, Ball = 2, PlayerHome1 = 3, PlayerAway1 = 14, OurTeam1 = 25, TheirTeam1 = 36, In1 = 47, Out1 = 58, Target = 69,
    Sub1 = 70, Referee1 = 81, OurTeamSomeone1 = 84, TheirTeamSomeone1 = 95, Object0 = 16384,
};
using TargetSelector = std::function<Ref<Object>(CutSceneTrackTarget)>;

class CutScenePlayer {
public:
    // Without a scene it's over at once.
    CutScenePlayer(std::shared_ptr<const CutScene> scene, TargetSelector selector, bool mirrorLeftRight, bool mirrorHomeAway, bool allowScaling)
        : _rest(scene ? scene->TotalLength() : 0), _length(_rest) {}

    bool Loop = false;
    std::function<void()> OnTakeStarted;
    bool IsReady() const { return true; }
    bool IsFinished() const { return _rest <= 0; }
    double UpdateDelta(double seconds) {           // gives back what it didn't use
        const double unused = std::max(0.0, seconds - _rest);
        _rest -= seconds - unused;
        if (Loop && _rest <= 0) _rest = _length;
        return unused;
    }

private:
    double _rest;
    const double _length;
};

}    // namespace match::cutscene
