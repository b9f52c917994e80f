/*
 * Registers a loader for some file endings that copies a file's bytes, unparsed, into a TextAsset.
 */
#include "engine/asset/TextAsset.h"

#include "engine/asset/AssetKind.h"

namespace engine {

namespace {

const bool KNOWN = AddAssetKind<TextAsset>({"json", "tsv", "txt", "xml", "bytes", "vanim"}, [](const AssetFile& file) {
    auto asset = std::make_shared<TextAsset>();
    asset->Bytes = file.bytes;
    return asset;
});

}    // namespace

}    // namespace engine
