#include "engine/effect/TrailRenderer.h"

namespace engine {

STORED(TrailRenderer, _texture, _seconds, _width, _endWidth, _endColor, _shines, SortingLayer, SortingOrder)

void TrailRenderer::OnLateUpdate() {
    const Vec2 here = Owner()->Place().WorldPosition();
    while (!_points.empty() && _points.front().time < World::Time() - double(_seconds)) _points.pop_front();
    if (_points.empty() || _points.back().at != here) _points.push_back({here, World::Time()});
}

void TrailRenderer::Draw(Painter& painter, const Matrix& place, Color color) {
    if (_points.size() < 2) return;
    const Matrix fromWorld = place * Owner()->Place().World().Inverse();
    std::vector<Vertex> vertices;
    std::vector<std::uint16_t> indices;
    for (std::size_t i = 0; i < _points.size(); ++i) {
        const Vec2 before = _points[i ? i - 1 : 0].at, after = _points[std::min(i + 1, _points.size() - 1)].at;
        const Vec2 way = after - before;
        const float age = std::clamp(float(World::Time() - _points[i].time) / _seconds, 0.f, 1.f);
        const float half = Mix(_width, _endWidth, age) / 2 / std::max(way.Length(), 1e-6f);
        const Vec2 side{-way.y * half, way.x * half};
        const Color tint = color * Mix({}, _endColor, age);
        for (const float edge : {-1.f, 1.f})
            vertices.push_back({fromWorld * Vec3(_points[i].at + side * edge), {1 - age, (edge + 1) / 2}, Packed(tint)});
        if (i == 0) continue;
        const auto last = std::uint16_t(vertices.size() - 1);
        for (const int back : {3, 2, 0, 3, 0, 1}) indices.push_back(std::uint16_t(last - back));
    }
    painter.Draw(_texture, {vertices, indices}, _shines ? Blend::ADD : Blend::NORMAL);
}

}    // namespace engine
