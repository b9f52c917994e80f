#pragma once

#include "engine/data/Data.h"

namespace engine {

class Object;

// What stored data holds besides objects: pictures, sounds, texts, fonts. Shared by whoever uses it, and gone with the
// last of them.
class Asset {
public:
    virtual ~Asset() = default;

    std::string Name;    // without its folder
};

// Where stored fields find the asset that they name, of a class such as "engine::Sprite". Set by who loads them.
extern std::shared_ptr<Asset> (*FindAsset)(const std::string& name, std::string_view type);

template <std::derived_from<Asset> T, class... Context>
void Read(std::shared_ptr<T>& asset, const Data& name, Context&...) {
    asset = std::dynamic_pointer_cast<T>(FindAsset(name.As<std::string>(), NameOf<T>()));
}

}    // namespace engine
