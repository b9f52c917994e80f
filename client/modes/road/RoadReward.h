// A reward on a row of the roads: its picture with its number, dull once it has been taken.
#pragma once

#include "client/Client.h"

namespace engine { class Image; class Text; }

class RoadReward : public Component {
    COMPONENT(RoadReward, Component)

    Ref<Image> _icon;
    Ref<Text> _num;
    Ref<Object> _got;

public:
    void Show(std::uint32_t rewardId, bool isTaken);
};
