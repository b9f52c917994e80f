/*
 * Shapes a sprite into one quad that lies around its pivot.
 */
#include "engine/effect/SpriteRenderer.h"

namespace engine {

STORED(SpriteRenderer, _sprite, SortingLayer, SortingOrder)

void SpriteRenderer::SetSprite(std::shared_ptr<Sprite> sprite) {
    _sprite = std::move(sprite);
    MarkShape();
}

void SpriteRenderer::BuildShape(Shape& shape) {
    if (!_sprite) return;
    // The pivot is a share of the size: 0.5 of a width of 100 starts at -50.
    const Vec2 min = -(_sprite->Pivot * _sprite->Size());
    shape.texture = _sprite->Picture;
    shape.AddQuad({min, min + _sprite->Size()}, _sprite->TextureArea());
}

}    // namespace engine
