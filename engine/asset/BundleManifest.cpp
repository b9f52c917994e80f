/*
 * Registers a reader that turns a JSON table of bundles into a BundleManifest, and answers
 * questions about that table, which doesn't change once it is made. An unknown name is no error:
 * it gives a zero hash or an empty list.
 */
#include "engine/asset/BundleManifest.h"

#include "engine/asset/AssetKind.h"
#include "engine/data/Json.h"

namespace engine {

namespace {

const bool KNOWN = AddAssetKind<BundleManifest>({"json"}, [](const AssetFile& file) {
    BundleManifest::Entries bundles;
    Read(bundles, ParseJson(file.bytes));
    return std::make_shared<BundleManifest>(std::move(bundles));
});

}    // namespace

std::vector<std::string> BundleManifest::Names() const {
    std::vector<std::string> names;
    for (auto& [name, entry] : _bundles) names.push_back(name);
    return names;
}

std::vector<std::string> BundleManifest::NamesWithVariant() const {
    auto names = Names();
    // The point is looked for behind the last slash only, so "qm.old/texts" has no variant.
    // Without a slash, npos + 1 is 0 and the whole name is searched.
    std::erase_if(names, [](const std::string& name) { return name.find('.', name.rfind('/') + 1) == name.npos; });
    return names;
}

Hash128 BundleManifest::Hash(std::string_view name) const {
    const auto found = _bundles.find(name);
    return found == _bundles.end() ? Hash128() : found->second.hash;
}

std::vector<std::string> BundleManifest::Needs(std::string_view name) const {
    const auto found = _bundles.find(name);
    return found == _bundles.end() ? std::vector<std::string>() : found->second.needs;
}

}    // namespace engine
