// The screen on which players link their club to accounts outside the game, to take it along to another device.
#pragma once

#include "client/framework/scene/BodyScreen.h"

class DMTopBaseObj;

class DMTopController : public Qm::BodyScreen {
    COMPONENT(DMTopController, BodyScreen)

    Ref<DMTopBaseObj> _base;

    Answer<bool> begin() override;

public:
    void OnAppearSceneStart();
    void OnDisappearSceneEnd();
    bool Enable() override { return false; }       // its body answers
};
