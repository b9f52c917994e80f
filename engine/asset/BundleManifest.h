#pragma once

#include "engine/asset/Asset.h"
#include "engine/asset/Hash128.h"

#include <map>
#include <vector>

namespace engine {

// Which bundles a server has. It is stored in a bundle of its own, as the asset "AssetBundleManifest".
class BundleManifest : public Asset {
public:
    struct Entry {
        Hash128 hash;
        std::vector<std::string> needs;
        RECORD(hash, needs)
    };
    using Entries = std::map<std::string, Entry, std::less<>>;

    explicit BundleManifest(Entries bundles) : _bundles(std::move(bundles)) {}

    std::vector<std::string> Names() const;
    std::vector<std::string> NamesWithVariant() const;    // "qm/texts.jpn": the variant stands behind the point
    Hash128 Hash(std::string_view name) const;            // all zero if there is no such bundle
    std::vector<std::string> Needs(std::string_view name) const;    // also what those need that it needs

private:
    const Entries _bundles;
};

}    // namespace engine
