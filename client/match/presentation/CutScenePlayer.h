#pragma once

#include "client/match/presentation/CutSceneTakePlayer.h"

namespace match::cutscene {

// Plays a cut scene, take by take.
class CutScenePlayer {
public:
    // Without a scene it's over at once.
    CutScenePlayer(std::shared_ptr<const CutScene> scene, TargetSelector selector, bool mirrorLeftRight, bool mirrorHomeAway, bool allowScaling)
        : _scene(std::move(scene)), _selector(std::move(selector)), _options{mirrorLeftRight, mirrorHomeAway, allowScaling}, _isFinished(!_scene) {}

    bool Loop = false;
    std::function<void()> OnTakeStarted;           // before its targets are looked for
    std::function<void(const CutSceneHit&)> OnEventStart, OnEventEnd;

    bool IsReady();                                // begins the next take if it's time; false while somebody in it isn't dressed
    bool IsFinished() const { return _isFinished; }
    const CutSceneTake* CurrentTake() const { return _take ? &_take->Take() : nullptr; }
    float CurrentTakeTime() const { return _take ? _take->Time() : 0; }    // of it have been played
    double UpdateDelta(double seconds);            // gives back what a take didn't use; less than nothing while it isn't ready

private:
    std::shared_ptr<const CutScene> _scene;
    TargetSelector _selector;
    Options _options;
    std::optional<CutSceneTakePlayer> _take;
    std::size_t _next = 0;
    bool _isFinished;
};

}    // namespace match::cutscene
