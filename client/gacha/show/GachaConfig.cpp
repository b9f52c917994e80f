/*
 * Makes GachaConfig known to the engine's records before main runs.
 */
#include "client/gacha/show/GachaConfig.h"

#include "engine/asset/AssetKind.h"

[[maybe_unused]] static const bool KNOWN = engine::AddRecordKind<GachaConfig>();
