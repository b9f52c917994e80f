#pragma once

#include "engine/render/Texture.h"

namespace engine {

// A part of a texture that widgets show.
class Sprite : public Asset {
public:
    std::shared_ptr<Texture> Picture;
    Box Area;                      // in pixels of the texture, from its lower left corner
    Vec2 Pivot{0.5f, 0.5f};        // 0 to 1 over the area
    Box Border;                    // widths of the edges that keep their size when it is stretched: min left and bottom
    float PixelsPerUnit = 100;

    Sprite() = default;
    explicit Sprite(std::shared_ptr<Texture> texture, Vec2 pivot = {});    // all of it

    Vec2 Size() const { return Area.Size(); }
    bool HasBorder() const { return Border != Box{}; }
    Box TextureArea() const;       // 0 to 1 over the texture: what vertices take
};

}    // namespace engine
