// Moves the two textures of a material and colours its mask, as animations change these fields.
#pragma once

#include "client/Client.h"
#include "engine/data/Geometry.h"
#include "engine/render/Material.h"

class MaskedMultiTexComponent : public Component {
    COMPONENT(MaskedMultiTexComponent, Component)

    void OnLateUpdate() override;

public:
    Vec2 MainTexOffset, SubTexOffset, MainTexScale{1, 1}, SubTexScale{1, 1};
    Color MaskColor;
    std::shared_ptr<engine::Material> Material;
};

class MaskedMultiTexComponentPravel : public MaskedMultiTexComponent {
    COMPONENT(MaskedMultiTexComponentPravel, MaskedMultiTexComponent)
};
