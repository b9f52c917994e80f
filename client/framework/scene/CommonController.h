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
};
