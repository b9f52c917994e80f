// The maker's logo, before the game begins to load. Touches don't shorten it.
#pragma once

#include "client/Client.h"

class BootController : public Component {
    COMPONENT(BootController, Component)

    void OnStart() override;
    Routine bootStartProc();

public:
    void OnScreenClicked() {}
    void OnDisappearSceneEnd();
};
