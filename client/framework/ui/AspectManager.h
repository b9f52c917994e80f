// Makes an object smaller on tall screens. In expand mode only full-size background pictures need that.
#pragma once

#include "client/Client.h"

class AspectManager : public Component {
    COMPONENT(AspectManager, Component)

    void OnStart() override;

public:
    static float getScale();    // for the shape of this screen
};
