// What cameras and lights choose from: each object has a layer, and they have a bit for each that they see or light.
#pragma once

#include <cstdint>
#include <string_view>

namespace engine {

int FindLayer(std::string_view name);    // "Default", "UI", "Ex1", "Ex3", "Sub1" to "Sub5"; others -1
constexpr std::uint32_t LayerBit(int layer) { return 1u << (layer & 31); }

}    // namespace engine
