#pragma once

#include "engine/render/Sprite.h"
#include "engine/ui/Graphic.h"

namespace engine {

// Shows a sprite at its own size, around its pivot, whatever the rectangle of its object.
class SpriteRenderer : public Graphic {
    COMPONENT(SpriteRenderer, Graphic)

    std::shared_ptr<Sprite> _sprite;

public:
    std::string SortingLayer = "Default";
    int SortingOrder = 0;

    const std::shared_ptr<Sprite>& GetSprite() const { return _sprite; }
    void SetSprite(std::shared_ptr<Sprite> sprite);

protected:
    void BuildShape(Shape& shape) override;
};

}    // namespace engine
