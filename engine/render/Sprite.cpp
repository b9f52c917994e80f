/*
 * Loads a PNG file as a sprite: the whole texture at first, then narrowed and given its pivot,
 * border and scale by a settings file beside it, if there is one.
 */
#include "engine/render/Sprite.h"

#include "engine/asset/AssetKind.h"
#include "engine/data/Json.h"

namespace engine {

namespace {

// What a file beside the picture may say: "home.sprite" for "home.png".
struct Settings {
    Box area, border;
    Vec2 pivot{0.5f, 0.5f};
    float pixelsPerUnit = 100;
    RECORD(area, border, pivot, pixelsPerUnit)
};

[[maybe_unused]] const bool KNOWN = AddAssetKind<Sprite>({"png"}, [](const AssetFile& file) {
    auto sprite = std::make_shared<Sprite>(Texture::FromPng(file.bytes));
    sprite->Picture->Name = file.name;
    Settings settings;
    if (const auto json = file.beside("sprite")) Read(settings, ParseJson(*json));
    // An empty area leaves the one that the constructor set, the whole texture.
    if (!settings.area.IsEmpty()) sprite->Area = settings.area;
    sprite->Border = settings.border;
    sprite->Pivot = settings.pivot;
    sprite->PixelsPerUnit = settings.pixelsPerUnit;
    return sprite;
});

}    // namespace

Sprite::Sprite(std::shared_ptr<Texture> texture, Vec2 pivot) : Picture(std::move(texture)), Pivot(pivot) {
    if (Picture) Area = {{}, Picture->Size()}, Name = Picture->Name;
}

// With an area from 16 to 80 across a texture 256 wide, x runs from 0.0625 to 0.3125.
Box Sprite::TextureArea() const {
    if (!Picture) return {{}, {1, 1}};
    const Vec2 size = Picture->Size();
    return {{Area.min.x / size.x, Area.min.y / size.y}, {Area.max.x / size.x, Area.max.y / size.y}};
}

}    // namespace engine
