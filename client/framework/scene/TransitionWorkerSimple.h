// Moves, scales and fades one object in when a screen appears, and out when it goes.
#pragma once

#include "client/framework/scene/Transition.h"
#include "engine/data/Geometry.h"

#include <array>
#include <optional>

class TransitionWorkerSimple : public Component, public ITransition {
    COMPONENT(TransitionWorkerSimple, Component)

public:
    enum class TargetType { Trans = 0, Scale = 1, Alpha = 2 };

    struct ITwParam {
        float sec = 1;      // 0: this part does not play
        int ease = 21;      // a number of the screens' own table of curves
        std::optional<Vec2> value;    // an offset, or a scale; by itself none, and full size
        RECORD(sec, ease, value)
    };

    struct ITwInfo {
        bool enable = false;
        std::array<ITwParam, 2> values;    // in, out
        RECORD(enable, values)
    };

    void InitAppear() override { apply(0, Transition::Action::Appear); }
    bool StartAppear(Handler onComplete) override { return start(Transition::Action::Appear, onComplete); }
    bool StartDisappear(Handler onComplete) override { return start(Transition::Action::Disappear, onComplete); }
    void SkipAppear() override { apply(1, Transition::Action::Appear); }
    void SkipDisappear() override { apply(1, Transition::Action::Disappear); }

private:
    bool autoInit = false;    // out of sight as soon as it is made
    ITwInfo transInfo, scaleInfo, alphaInfo;

    std::optional<std::pair<Vec2, Vec2>> _initial;    // where it stood and how large it was at first
    Handler _onComplete;
    int _running = 0;

    void OnCreated() override;

    const ITwInfo& infoOf(TargetType type) const;
    bool start(Transition::Action action, Handler onComplete);
    void apply(float rate, Transition::Action action);
    void apply(TargetType type, float rate, Transition::Action action);
    void onTweenEnd(Transition::Action action);
};
