// Turns its object for as long as it is seen.
#pragma once

#include "client/Client.h"

class Turning : public Component {
    COMPONENT(Turning, Component)

    float _degrees = -180;                         // a second; below 0 is clockwise

    void OnUpdate() override;
};
