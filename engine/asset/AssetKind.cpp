/*
 * Keeps the kinds of assets by type name; the first to register a type stays.
 */
#include "engine/asset/AssetKind.h"

#include <map>

namespace engine {

namespace {

// Made on first use, as other files register during static initialization, in no fixed order.
auto& kinds() { static std::map<std::string_view, AssetKind> all; return all; }

}    // namespace

bool AddAssetKind(AssetKind kind) {
    const auto type = kind.type;
    return kinds().emplace(type, std::move(kind)).second;
}

const AssetKind* FindAssetKind(std::string_view type) {
    const auto found = kinds().find(type);
    return found == kinds().end() ? nullptr : &found->second;
}

}    // namespace engine
