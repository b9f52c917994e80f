// A special log-in bonus: one reward after the other, out of a present box.
#pragma once

#include "client/framework/scene/BodyScreen.h"

class SpLoginBonusHomeController : public Qm::BodyScreen {
    COMPONENT(SpLoginBonusHomeController, BodyScreen)


    Answer<bool> begin() override;
    void leave() override;

public:
    bool Enable() override { return false; }
};
