// Heat maps as pictures: blue where somebody seldom was, red where he was often.
#pragma once

#include "client/match/engine/DravoResults.h"
#include "engine/render/Texture.h"

namespace match::ai {

using HeatmapPalette = std::array<engine::Color, 256>;
const HeatmapPalette& getHeatmapPalette();

// Into a texture of 19 x 13 pixels; others stay as they are. One that has only alpha gets the values themselves.
void CopyTo(const DravoInterface::drvHeatmapInfo& info, engine::Texture& texture, const HeatmapPalette& palette = getHeatmapPalette());

}    // namespace match::ai
