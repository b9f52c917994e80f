// How screens come and go: what the parts of a screen that move in and out have in common.
#pragma once

#include "client/Client.h"

struct Transition {
    enum class Action { None = 0, Appear = 1, Disappear = 2 };
    enum class Timing { Start = 0, Complete = 1 };
};

struct ITransitionEventArgs {
    Transition::Action Action = Transition::Action::None;
    Transition::Timing Timing = Transition::Timing::Start;

    bool IsActionEnable() const { return Action != Transition::Action::None; }
    bool IsAppear() const { return Action == Transition::Action::Appear; }
    bool IsDisappear() const { return Action == Transition::Action::Disappear; }
    RECORD(Action, Timing)
};

class ITransition {
public:
    using Handler = Callback<Ref<ITransition>, ITransitionEventArgs>;    // called once, when the action is complete

    virtual ~ITransition() = default;
    virtual void InitAppear() = 0;                     // to the state before the appearance
    virtual bool StartAppear(Handler onComplete) = 0;  // false: nothing was started, and the handler stays silent
    virtual bool StartDisappear(Handler onComplete) = 0;
    virtual void SkipAppear() {}
    virtual void SkipDisappear() {}
};
