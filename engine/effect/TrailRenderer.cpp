/*
 * Remembers where its object has been in the last _seconds and spans a ribbon through those
 * places. OnLateUpdate keeps the list of points, oldest first; ribbon turns it into a mesh that
 * faces a given eye. SeenFrom hands that mesh out with a material, while Draw flattens it for a
 * painter.
 */
#include "engine/effect/TrailRenderer.h"

#include "engine/model/Mesh.h"
#include "engine/render/Drawing.h"
#include "engine/render/Material.h"

namespace engine {

STORED(TrailRenderer, _texture, _seconds, _width, _endWidth, _endColor, _shines, SortingLayer, SortingOrder)

void TrailRenderer::OnLateUpdate() {
    const Vec3 here = Owner()->Place().WorldPosition();
    while (!_points.empty() && _points.front().time < World::Time() - double(_seconds)) _points.pop_front();
    // An object at rest adds no points, so its trail shortens to nothing; once the list is empty,
    // its place is put in again as the next beginning.
    if (_points.empty() || _points.back().at != here) _points.push_back({here, World::Time()});
}

MeshData TrailRenderer::ribbon(Vec3 eye) const {
    constexpr float EDGE = 1 / 16.f;               // of the picture; seen from afar, its outermost pixels hold some of its neighbours
    const auto age = [&](const Point& point) { return std::clamp(float(World::Time() - point.time) / _seconds, 0.f, 1.f); };
    // The lower limit avoids a division by zero while the trail has only just begun.
    const float oldest = _points.empty() ? 1 : std::max(age(_points.front()), 1e-3f);
    MeshData data{.parts = {{}}};
    for (std::size_t i = 0; i < _points.size(); ++i) {
        const Vec3 at = _points[i].at;
        // From the point before to the point after, which smooths the bends; at both ends the
        // point itself stands in for the missing neighbour.
        const Vec3 way = _points[std::min(i + 1, _points.size() - 1)].at - _points[i ? i - 1 : 0].at;
        // The newest point gets 15/16 of the picture's width and the oldest 1/16, whatever its age
        // in seconds.
        const float old = age(_points[i]), along = Mix(1 - EDGE, EDGE, old / oldest);    // a new trail has its tail, too
        // At right angles to both the way and the line of sight, so the flat side turns to the
        // eye.
        const Vec3 toEye = Unit(eye - at), side = Unit(Cross(way, toEye)) * (Mix(_width, _endWidth, old) / 2);
        for (const float edge : {-1.f, 1.f})
            data.points.push_back({.at = at + side * edge, .normal = toEye, .uv = {along, 0.5f + edge * (0.5f - EDGE)}, .color = Packed(Mix({}, _endColor, old))});
        const auto last = std::uint32_t(data.points.size() - 1);
        // Each point adds two corners, and from the second on they close a quad with the two
        // before: at i = 1 last is 3, which gives the triangles 0, 1, 3 and 0, 3, 2.
        if (i) for (const std::uint32_t back : {3, 2, 0, 3, 0, 1}) data.parts[0].triangles.push_back(last - back);
    }
    return data;
}

Graphic::Solid TrailRenderer::SeenFrom(Vec3 eye) const {
    const auto material = std::make_shared<Material>(_shines ? "Particles/Additive" : "Basic/Fade");
    material->Layers[std::string(Material::MAIN)].texture = _texture;
    return {std::make_shared<Mesh>(ribbon(eye)), material};
}

void TrailRenderer::Draw(Painter& painter, const Matrix& place, Color color) {
    if (_points.size() < 2) return;
    constexpr float FAR = 1e6f;                    // all of it is seen from straight ahead
    // The points are in the world, but place starts from the object's own space, so the object's
    // world place is undone first.
    const Matrix fromWorld = place * Owner()->Place().World().Inverse();
    const MeshData data = ribbon({0, 0, -FAR});
    std::vector<Vertex> vertices;
    for (auto& point : data.points) vertices.push_back({fromWorld * point.at, point.uv, Packed(color * Unpacked(point.color))});
    const auto& corners = data.parts[0].triangles;
    painter.Draw(_texture, {vertices, std::vector<std::uint16_t>(corners.begin(), corners.end())}, _shines ? Blend::ADD : Blend::NORMAL);
}

}    // namespace engine
