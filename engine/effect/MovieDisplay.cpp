/*
 * Draws the player's current picture centred in the rectangle, as large as it fits without
 * distortion, and nothing when there's no player or picture.
 */
#include "engine/effect/MovieDisplay.h"

namespace engine {

STORED(MovieDisplay, _player)

void MovieDisplay::Draw(Painter& painter, const Matrix& place, Color color) {
    const auto picture = _player ? _player->Picture() : nullptr;
    if (!picture) return;
    const Box area = Owner()->Place().Area();
    // The tighter direction decides: a square picture of 100 in a room of 200 by 100 gets half
    // sides of 50.
    const Vec2 room = area.Size(), size = picture->Size(), half = size * (std::min(room.x / size.x, room.y / size.y) / 2);
    std::vector<Vertex> corners;
    for (const Vec2 uv : {Vec2{0, 0}, Vec2{0, 1}, Vec2{1, 1}, Vec2{1, 0}})
        corners.push_back({place * Vec3(area.Center() + half * (uv * 2 - Vec2{1, 1})), uv, Packed(color)});
    painter.DrawQuads(picture, corners);
}

}    // namespace engine
