// Lets its object bob up and down for as long as it's there.
#pragma once

#include "client/Client.h"

class JourneyTheWorldUpDownAnimation : public Component {
    COMPONENT(JourneyTheWorldUpDownAnimation, Component)

    float _PingPoneTime = 0.05f, _PingPoneHight = 15;      // seconds a unit; units

    float _firstPosition = 0;

    void OnCreated() override { _firstPosition = Owner()->Place().Position().y; }
    void OnUpdate() override;
};
