// How the bytes of a file become an asset. Each asset class says it in its own .cpp file:
//
//     const bool KNOWN = AddAssetKind<AudioClip>({"ogg", "wav"}, [](const AssetFile& file) { ... });
#pragma once

#include "engine/asset/Asset.h"
#include "engine/data/Json.h"

#include <functional>
#include <vector>

namespace engine {

struct AssetFile {
    std::string name;                                                          // without folder and ending
    std::string bytes;
    std::function<std::optional<std::string>(std::string_view ending)> beside;    // the file of the same name with that ending
};

using AssetReader = std::function<std::shared_ptr<Asset>(const AssetFile& file)>;

struct AssetKind {
    std::string_view type;                                                     // "engine::Sprite"
    std::vector<std::string_view> endings;                                     // the first one that exists is taken
    AssetReader read;
};

bool AddAssetKind(AssetKind kind);
const AssetKind* FindAssetKind(std::string_view type);

template <std::derived_from<Asset> T>
bool AddAssetKind(std::vector<std::string_view> endings, AssetReader read) {
    return AddAssetKind({NameOf<T>(), std::move(endings), std::move(read)});
}

// A RECORD, stored as JSON in NAME.json or NAME.asset. It may name other assets.
template <std::derived_from<Asset> T>
bool AddRecordKind() {
    return AddAssetKind<T>({"json", "asset"}, [](const AssetFile& file) {
        auto record = std::make_shared<T>();
        Read(*record, ParseJson(file.bytes));
        return record;
    });
}

}    // namespace engine
