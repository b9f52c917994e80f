#include "engine/model/Mesh.h"

#include "engine/asset/AssetKind.h"
#include "engine/model/MeshMemory.h"

namespace engine {

namespace {

// A broken one is none, so that the model around it still comes.
[[maybe_unused]] const bool KNOWN = AddAssetKind<Mesh>({"mesh"}, [](const AssetFile& file) -> std::shared_ptr<Mesh> {
    try {
        return std::make_shared<Mesh>(MeshData::FromFile(file.bytes));
    } catch (...) {
        LogError({}, file.name);
        return nullptr;
    }
});

}    // namespace

Mesh::Mesh() = default;
Mesh::~Mesh() = default;
Mesh::Mesh(MeshData data) { SetData(std::move(data)); }

void Mesh::SetData(MeshData data) {
    data.Check();
    _data = std::move(data);
    ++_version;
    measure();
}

void Mesh::SetPoints(std::vector<MeshPoint> points) {
    if (points.size() != _data.points.size()) throw std::invalid_argument("a mesh keeps the number of its points");
    _data.points = std::move(points);
    ++_pointsVersion;
    measure();
}

void Mesh::measure() {
    _extent = {}, _picture = {};
    if (_data.points.empty()) return;
    Vec3 min = _data.points[0].at, max = min;
    Vec2 low = _data.points[0].uv, high = low;
    for (const MeshPoint& point : _data.points) {
        const auto& [at, normal, uv, color, bones, weight, unused] = point;
        min = {std::min(min.x, at.x), std::min(min.y, at.y), std::min(min.z, at.z)};
        max = {std::max(max.x, at.x), std::max(max.y, at.y), std::max(max.z, at.z)};
        low = {std::min(low.x, uv.x), std::min(low.y, uv.y)};
        high = {std::max(high.x, uv.x), std::max(high.y, uv.y)};
    }
    _extent = {min, max}, _picture = {low, high};
}

}    // namespace engine
