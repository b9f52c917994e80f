/*
 * Works out which rectangles and triangles show which part of a sprite's texture. AddFilled cuts a
 * straight strip or hands over to a fan, and AddSliced makes nine cells, which addTiles can cover
 * with repeated quads. Positions are mostly shares from 0 to 1, applied alike to the area and to
 * the texture part, so that cutting the one cuts the other at the same place.
 */
#include "engine/ui/ImageShape.h"

#include <numbers>

namespace engine {

namespace {

constexpr float UNITS = 100;                       // of a canvas, for each that a sprite's pixels count by
constexpr int MOST_TILES = 4096;

Vec2 between(Box box, Vec2 share) { return box.min + box.Size() * share; }

// Where a fan begins that fills its area clockwise, and how far it can turn. Angles count from the right, in degrees.
struct Turn { Vec2 center; float start, range; };

Turn turnOf(FillMethod method, int origin) {
    static constexpr std::array<Vec2, 4> CORNERS{{{0, 0}, {0, 1}, {1, 1}, {1, 0}}}, EDGES{{{0.5f, 0}, {0, 0.5f}, {0.5f, 1}, {1, 0.5f}}};
    // Other origins wrap around: 5 counts as 1, and -1 as 3.
    const auto index = std::size_t(origin & 3);
    const float turned = 90 * float(index);
    // Each origin is a quarter turn clockwise from the one before. Origin 0 sweeps from 90 degrees
    // to 0 about the lower left corner, origin 1 from 0 to -90 about the upper left.
    if (method == FillMethod::RADIAL_90) return {CORNERS[index], 90 - turned, 90};
    if (method == FillMethod::RADIAL_180) return {EDGES[index], 180 - turned, 180};
    return {{0.5f, 0.5f}, 270 - turned, 360};
}

void addFan(Shape& shape, Box area, Box part, Turn turn, bool clockwise, float amount) {
    // The fan lies between from and to, with to the larger. A quarter of the turn 90 to 0 covers
    // 67.5 to 90 clockwise, and 0 to 22.5 the other way.
    const float from = clockwise ? turn.start - turn.range * amount : turn.start - turn.range;
    const float to = from + turn.range * amount;
    // Angles are those in a square around the centre, so that half of a corner's turn ends in the opposite corner.
    const Vec2 reach{turn.center.x == 0.5f ? 0.5f : 1, turn.center.y == 0.5f ? 0.5f : 1};
    const auto add = [&](Vec2 share) { shape.AddVertex(between(area, share), between(part, share)); };
    const auto addEdge = [&](float degrees) {
        const float angle = degrees * std::numbers::pi_v<float> / 180;
        const Vec2 way{std::cos(angle), std::sin(angle)};
        // Dividing by the longer component moves the point from the circle out to the square: 45
        // degrees gives (1, 1).
        add(turn.center + way / std::max(std::abs(way.x), std::abs(way.y)) * reach);
    };
    add(turn.center);
    addEdge(to);
    // Corners strictly between the two ends need their own vertex, or the fan would cut them off.
    // With to = 90 the first is 45, with to = 270 it is 225.
    for (float corner = std::ceil((to - 45) / 90 - 1) * 90 + 45; corner > from; corner -= 90) addEdge(corner);
    addEdge(from);
    // Index 0 has to be the centre, so the shape must be empty when the fan is added.
    for (int i = 1; i + 1 < int(shape.vertices.size()); ++i) shape.AddTriangle(0, i, i + 1);
}

// As many quads as it takes to cover the area with tiles of this size, from its lower left corner.
void addTiles(Shape& shape, Box area, Box part, Vec2 tile) {
    const Vec2 size = area.Size();
    const Vec2 count{size.x / std::max(tile.x, 1.f), size.y / std::max(tile.y, 1.f)};
    // Tiny tiles in a large area would make too many quads; one stretched quad takes their place.
    if (count.x * count.y > MOST_TILES) return shape.AddQuad(area, part);
    // The tolerance keeps rounding from adding a sliver: a count of 3.0004 makes three tiles, not
    // four.
    for (float y = 0; y < count.y - 1e-3f; ++y)
        for (float x = 0; x < count.x - 1e-3f; ++x) {
            // The last tile is cut, not squeezed: with a count of 2.5 the third has a share of
            // 0.5, in its quad and in its texture.
            const Vec2 corner = area.min + tile * Vec2{x, y}, share{std::min(1.f, count.x - x), std::min(1.f, count.y - y)};
            shape.AddQuad({corner, corner + tile * share}, {part.min, between(part, share)});
        }
}

}    // namespace

Vec2 NativeSize(const Sprite& sprite) { return sprite.Size() * (UNITS / sprite.PixelsPerUnit); }

Box NativeBorder(const Sprite& sprite) {
    const float scale = UNITS / sprite.PixelsPerUnit;
    return {sprite.Border.min * scale, sprite.Border.max * scale};
}

Box KeepAspect(Box area, Vec2 size) {
    if (size.x <= 0 || size.y <= 0) return area;
    // The tighter axis decides: a 50 by 50 sprite in 200 by 100 is scaled by 2, not 4.
    const Vec2 room = area.Size(), half = size * std::min(room.x / size.x, room.y / size.y) * 0.5f;
    return {area.Center() - half, area.Center() + half};
}

void AddFilled(Shape& shape, Box area, Box part, Filling filling) {
    const auto [method, origin, clockwise, amount] = filling;
    if (amount <= 0) return;
    if (amount >= 1) return shape.AddQuad(area, part);
    // Relies on the order of the enum, where the two straight methods come first.
    if (method > FillMethod::VERTICAL) return addFan(shape, area, part, turnOf(method, origin), clockwise, amount);

    const Vec2 along = method == FillMethod::HORIZONTAL ? Vec2{1, 0} : Vec2{0, 1}, across = Vec2{1, 1} - along;
    // Horizontal with origin 1 and amount 0.3 runs from (0.7, 0) to (1, 1); across keeps the other
    // axis whole.
    const Vec2 from = along * (origin == 0 ? 0 : 1 - amount), to = along * (origin == 0 ? amount : 1) + across;
    shape.AddQuad({between(area, from), between(area, to)}, {between(part, from), between(part, to)});
}

void AddSliced(Shape& shape, Box area, const Sprite& sprite, bool center, bool tiled) {
    const Box part = sprite.TextureArea(), border = NativeBorder(sprite);
    const Vec2 room = area.Size(), edges = border.min + border.max, native = NativeSize(sprite);
    // Borders of 30 and 30 in a space of 40 are scaled by 2/3 to 20 each. The middle is then empty
    // and is skipped below.
    const auto fitted = [](float length, float space) { return length > space && length > 0 ? std::max(space, 0.f) / length : 1; };
    const Vec2 scale{fitted(edges.x, room.x), fitted(edges.y, room.y)};    // borders share what there is
    const Vec2 whole = sprite.Size();

    const std::array<Vec2, 4> at{area.min, area.min + border.min * scale, area.max - border.max * scale, area.max};
    // These cuts aren't scaled, so a border that lacks room shows its whole picture, only smaller.
    const std::array<Vec2, 4> from{part.min, between(part, {sprite.Border.min.x / whole.x, sprite.Border.min.y / whole.y}),
                                   between(part, {1 - sprite.Border.max.x / whole.x, 1 - sprite.Border.max.y / whole.y}), part.max};
    // A border's tile is as wide as the border itself, so edges repeat along their length and not
    // across it.
    const std::array<Vec2, 3> tile{border.min, native - edges, border.max};
    for (std::size_t y = 0; y < 3; ++y)
        for (std::size_t x = 0; x < 3; ++x) {
            const Box cell{{at[x].x, at[y].y}, {at[x + 1].x, at[y + 1].y}}, picture{{from[x].x, from[y].y}, {from[x + 1].x, from[y + 1].y}};
            if (cell.IsEmpty() || (x == 1 && y == 1 && !center)) continue;
            if (tiled) addTiles(shape, cell, picture, Vec2{tile[x].x, tile[y].y} * scale);
            else shape.AddQuad(cell, picture);
        }
}

}    // namespace engine
