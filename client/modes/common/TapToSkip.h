// A tap that hurries on what a screen shows bit by bit. It stands on what can be tapped for it, mostly on all of the screen.
//
//     _skip->Allow(true);
//     co_await _skip->Wait(0.3);                         // unless the player taps, or has done so already
#pragma once

#include "client/Client.h"
#include "engine/ui/Pointer.h"

class TapToSkip : public Component, public PointerClickHandler {
    COMPONENT(TapToSkip, Component)

    bool _isAllowed = false, _isAsked = false;

    void OnPointerClick(const PointerEvent&) override { Tap(); }

public:
    void Allow(bool on);                               // what was tapped before is forgotten
    bool IsAllowed() const { return _isAllowed; }
    void Tap();                                        // the back key does the same
    bool IsAsked() const { return _isAsked; }

    Routine Wait(double seconds);
    Routine WaitForTap();
};
