// The coach walks by, from one end of the screen to the other and back, with two chicks behind him. Now and then he is dressed as one.
#pragma once

#include "client/Client.h"

class StageAnimation;

class RDTopOssanObj : public Component {
    COMPONENT(RDTopOssanObj, Component)

    Ref<StageAnimation> _vanimObj;

    void OnStart() override { Start(walk()); }
    Routine walk();
};
