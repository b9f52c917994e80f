#include "engine/render/Sprite.h"

namespace engine {

Sprite::Sprite(std::shared_ptr<Texture> texture, Vec2 pivot) : Picture(std::move(texture)), Pivot(pivot) {
    if (Picture) Area = {{}, Picture->Size()}, Name = Picture->Name;
}

Box Sprite::TextureArea() const {
    if (!Picture) return {{}, {1, 1}};
    const Vec2 size = Picture->Size();
    return {{Area.min.x / size.x, Area.min.y / size.y}, {Area.max.x / size.x, Area.max.y / size.y}};
}

}    // namespace engine
