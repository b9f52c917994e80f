// Plays an animation where the player touches the screen. A few of them take turns.
#pragma once

#include "client/Client.h"

class VanimPlayer;

class RippleGenerator : public Component {
    COMPONENT(RippleGenerator, Component)

    std::vector<Ref<Object>> tapVanim;     // each with a VanimPlayer

    void OnStart() override;
    void OnUpdate() override;

    std::size_t targetCount = 0;           // whose turn it is
};
