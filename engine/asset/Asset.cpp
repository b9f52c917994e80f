/*
 * Lets asset fields read as null until a loader sets FindAsset.
 */
#include "engine/asset/Asset.h"

namespace engine {

std::shared_ptr<Asset> (*FindAsset)(const std::string&, std::string_view) = [](const std::string&, std::string_view) {
    return std::shared_ptr<Asset>();
};

}    // namespace engine
