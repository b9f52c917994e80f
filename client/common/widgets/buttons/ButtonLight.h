// A light that sweeps down over a button again and again while its object is active.
#pragma once

#include "client/Client.h"

class ButtonLight : public Component {
    COMPONENT(ButtonLight, Component)

    void OnEnabled() override;
    Routine sweep();

public:
    static Ref<Object> Add(Ref<Object> button);            // clipped to the shape of the button's image
};
