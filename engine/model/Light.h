#pragma once

#include "engine/object/Object.h"

namespace engine {

// Shines along the z axis of its object on all that stands in its layers, as the sun does.
class Light : public Component {
    COMPONENT(Light, Component)

public:
    Color Tint;
    float Strength = 1;
    std::uint32_t Layers = ~0u;                // a bit for each: see LayerBit
};

}    // namespace engine
