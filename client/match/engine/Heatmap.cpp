/*
 * Paints a heatmap into a texture of the same size, either in colours from a palette built on
 * first use or as bare values.
 */
#include "client/match/engine/Heatmap.h"

#include "client/Client.h"

namespace match::ai {

const HeatmapPalette& getHeatmapPalette() {
    static const HeatmapPalette PALETTE = [] {
        HeatmapPalette colors;
        colors[0] = Color::Bytes(0, 0, 0, 64);
        for (std::size_t i = 1; i < colors.size(); ++i) {
            // From 63 on the hue is 0, pure red; 1 gives about 3.94, nearly pure blue.
            const float hue = 4 * (1 - std::min(float(i) / 63, 1.F));    // from red at 0 over yellow, green and cyan to blue at 4
            colors[i] = {std::clamp(2 - hue, 0.F, 1.F), std::clamp(2 - std::abs(hue - 2), 0.F, 1.F), std::clamp(hue - 2, 0.F, 1.F)};
        }
        return colors;
    }();
    return PALETTE;
}

void CopyTo(const DravoInterface::drvHeatmapInfo& info, Texture& texture, const HeatmapPalette& palette) {
    if (texture.Width() != info.WIDTH || texture.Height() != info.HEIGHT) return;
    const auto pixels = texture.Pixels();
    // More than 19 * 13 = 247 elements means that a pixel takes more than one, so it holds a
    // colour.
    const bool hasColors = pixels.size() > info.auValue.size();
    for (int y = 0; y < info.HEIGHT; ++y) {
        for (int x = 0; x < info.WIDTH; ++x) {     // the first row is the uppermost one
            // Texture row 0 takes grid row 12.
            const std::uint8_t value = info.GetValue(x, info.HEIGHT - 1 - y);
            if (hasColors) texture.SetPixel(x, y, palette[value]);
            else pixels[std::size_t(x + y * info.WIDTH)] = value;
        }
    }
}

}    // namespace match::ai
