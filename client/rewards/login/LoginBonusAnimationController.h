// Lets the picture of its object appear with a jolt, after a while, and hover from then on.
#pragma once

#include "client/Client.h"

class LoginBonusAnimationController : public Component {
    COMPONENT(LoginBonusAnimationController, Component)

    float delay1 = 2.4f, delay3 = 1.25f, delay4 = 0.4f;    // seconds: until it comes; in which it comes; of half a hover
    float bounds = 13, punchScaleX = 1.5f;             // how high it hovers

    void OnStart() override;
    void onUpdateAlpha(float alpha);
};
