// What the player gets today for having logged in, and what the next days will bring.
#pragma once

#include "client/framework/scene/BodyScreen.h"

class LoginBonusHomeController : public Qm::BodyScreen {
    COMPONENT(LoginBonusHomeController, BodyScreen)


    Answer<bool> begin() override;
    void leave() override;

public:
    bool Enable() override { return false; }
};
