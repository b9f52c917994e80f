/*
 * Makes the stored lighting known as a kind of asset at program start.
 */
#include "client/model3d/stage/SceneLighting.h"

#include "engine/asset/AssetKind.h"

namespace model3d {

STORED(SceneLightingComponent, Config)

namespace {

[[maybe_unused]] const bool KNOWN = AddRecordKind<SceneLightingConfig>();

}    // namespace

}    // namespace model3d
