/*
 * Paints a part of one picture into a part of another. For each target pixel, draw goes back
 * through the turn to a point of the source, averages one or more samples there, tints them and
 * either replaces the old pixel or blends over it. Sums are kept as colour times alpha, while the
 * target stores plain colour beside alpha. Layouts count rows from the top, pixel data from the
 * bottom.
 */
#include "client/model3d/uniform/Image2D.h"

namespace model3d {

namespace {

// Where in the source's part a point of the target's part lies; both from 0 to 1, from the upper left corner.
Vec2 turned(Vec2 at, Mapping mapping) {
    // With CW90 the target's upper left corner (0, 0) takes the source's lower left one, (0, 1).
    switch (mapping) {
        case Mapping::CW90: return {at.y, 1 - at.x};
        case Mapping::CW180: return {1 - at.x, 1 - at.y};
        case Mapping::CW270: return {1 - at.y, at.x};
        default: return at;
    }
}

using Pixel = std::array<float, 4>;                    // colours times alpha, from 0 to 255

struct Source {
    std::span<const std::uint8_t> pixels;
    int width, height;
    // Uses the fields above it, so it must come after them. A source of 256 by 256 with 65536
    // bytes has 1 part, alpha alone.
    std::size_t parts = pixels.size() / (std::size_t(width) * std::size_t(height));    // of a pixel

    Pixel At(Vec2 at) const {
        // Turns the row round and holds points outside at the edge: of 4 rows, 0 at the top is row
        // 3, and 1 would be row -1 and becomes 0.
        const int x = std::clamp(int(at.x * float(width)), 0, width - 1), y = std::clamp(height - 1 - int(at.y * float(height)), 0, height - 1);
        const std::size_t index = (std::size_t(y) * std::size_t(width) + std::size_t(x)) * parts;
        const float alpha = float(pixels[index + parts - 1]);
        // A picture with alpha alone counts as white, so the tint gives it its colour.
        if (parts == 1) return {alpha, alpha, alpha, alpha};
        const float share = alpha * (1 / 255.f);
        return {float(pixels[index]) * share, float(pixels[index + 1]) * share, float(pixels[index + 2]) * share, alpha};
    }
};

}    // namespace

void Image2D::draw(const std::shared_ptr<Texture>& texture, Color tint, Layout from, Layout to, bool covers) {
    if (!texture) return;
    const Source source{texture->Pixels(), texture->Width(), texture->Height()};
    const bool isOnItsSide = to.Mapping == Mapping::CW90 || to.Mapping == Mapping::CW270;
    const int width = _picture->Width(), height = _picture->Height();
    const Vec2 unit{float(width) / float(to.VirtualWidth), float(height) / float(to.VirtualHeight)};
    // A quarter turn swaps the sides: 86 by 14 units cover 14 by 86 in the target. X and Y are the
    // corner after the turn.
    const Vec2 corner{to.X * unit.x, to.Y * unit.y}, size{(isOnItsSide ? to.Height : to.Width) * unit.x, (isOnItsSide ? to.Width : to.Height) * unit.y};
    if (size.x <= 0 || size.y <= 0) return;
    const Vec2 part{from.X / float(from.VirtualWidth), from.Y / float(from.VirtualHeight)}, partSize{from.Width / float(from.VirtualWidth), from.Height / float(from.VirtualHeight)};

    // A source that becomes smaller is looked at in several places for each pixel, or thin lines would break.
    const Vec2 shrinks = isOnItsSide ? Vec2(partSize.y * float(source.height) / size.x, partSize.x * float(source.width) / size.y)
                                     : Vec2(partSize.x * float(source.width) / size.x, partSize.y * float(source.height) / size.y);
    // A source 256 pixels wide drawn 64 wide takes 4 samples across. More than 8 are never taken,
    // and an enlarged source takes 1.
    const int across = std::clamp(int(std::ceil(shrinks.x)), 1, 8), down = std::clamp(int(std::ceil(shrinks.y)), 1, 8);

    const Vec2 step{1 / float(across), 1 / float(down)}, whole{1 / size.x, 1 / size.y};    // divisions would take most of the time
    // Colours stay between 0 and 255 and are multiplied by the tint's alpha too; alpha itself is
    // brought to 0 to 1 here.
    const Pixel tints{tint.r * tint.a, tint.g * tint.a, tint.b * tint.a, tint.a / 255};
    auto pixels = _picture->Pixels();
    // What lies outside the picture is cut off here, so the pixel index below stays in range.
    const int left = std::max(0, int(std::lround(corner.x))), right = std::min(width, int(std::lround(corner.x + size.x)));
    const int top = std::max(0, int(std::lround(corner.y))), bottom = std::min(height, int(std::lround(corner.y + size.y)));
    for (int y = top; y < bottom; ++y)
        for (int x = left; x < right; ++x) {
            Pixel sum{};
            for (int row = 0; row < down; ++row)
                for (int column = 0; column < across; ++column) {
                    // Samples lie in the middle of their cells: two across are at 0.25 and 0.75 of
                    // the pixel.
                    const Vec2 point{float(x) + (float(column) + 0.5f) * step.x, float(y) + (float(row) + 0.5f) * step.y};
                    const Vec2 at = turned({(point.x - corner.x) * whole.x, (point.y - corner.y) * whole.y}, to.Mapping);
                    const Pixel found = source.At({part.x + at.x * partSize.x, part.y + at.y * partSize.y});
                    for (std::size_t i = 0; i < 4; ++i) sum[i] += found[i];
                }
            for (std::size_t i = 0; i < 4; ++i) sum[i] *= step.x * step.y * tints[i];
            const float alpha = sum[3], keeps = covers ? 0 : 1 - alpha;
            std::uint8_t* pixel = &pixels[(std::size_t(height - 1 - y) * std::size_t(width) + std::size_t(x)) * 4];
            // An opaque pixel under an alpha of 0.25 keeps 0.75, and after is 1. If after is 0,
            // share is infinite, but the loop's condition keeps it from being used.
            const float before = float(pixel[3]) * (1 / 255.f) * keeps, after = before + alpha, share = 1 / after;
            for (std::size_t i = 0; i < 3 && after > 0; ++i)
                pixel[i] = std::uint8_t(std::clamp((sum[i] + float(pixel[i]) * before) * share, 0.f, 255.f) + 0.5f);
            pixel[3] = std::uint8_t(after * 255 + 0.5f);
        }
}

}    // namespace model3d
