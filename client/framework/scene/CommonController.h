// The controller of the common scene, which is loaded first and stays. It makes all managers and asks for the first screen.
#pragma once

#include "client/Client.h"

class CommonController : public Component {
    COMPONENT(CommonController, Component)

    void OnCreated() override;
    void OnStart() override;
    void OnPause(bool paused) override;

    Routine startupProc();

public:
    static const char* FirstScene;

    // Who has to know that the player has come back from elsewhere joins beside his own code. May be called before main.
    static bool JoinReturns(void (*tell)());
};
