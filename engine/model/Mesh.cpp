/*
 * Loads meshes as assets and keeps what is measured from their points in step with them. SetData
 * and SetPoints are the ways to change a mesh: both raise a version, one for everything and one
 * for the points alone, and then measure again. The constructor with data goes through SetData,
 * too.
 */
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

void Bounds::Widen(Vec3 to) {
    min = {std::min(min.x, to.x), std::min(min.y, to.y), std::min(min.z, to.z)};
    max = {std::max(max.x, to.x), std::max(max.y, to.y), std::max(max.z, to.z)};
}

Mesh::Mesh() = default;
Mesh::~Mesh() = default;
Mesh::Mesh(MeshData data) { SetData(std::move(data)); }

void Mesh::SetData(MeshData data) {
    // Checked before anything is changed, so a broken mesh throws and leaves the old one as it
    // was.
    data.Check();
    _data = std::move(data);
    ++_version;
    measure();
}

void Mesh::SetPoints(std::vector<MeshPoint> points) {
    // Triangles name points by their index, so with the same number of points they all stay valid.
    if (points.size() != _data.points.size()) throw std::invalid_argument("a mesh keeps the number of its points");
    _data.points = std::move(points);
    ++_pointsVersion;
    measure();
}

void Mesh::measure() {
    _extent = {}, _picture = {};
    _limbs.clear();
    if (_data.points.empty()) return;
    _extent = Bounds::Of(_data.points[0].at);
    Vec2 low = _data.points[0].uv, high = low;
    // A mesh without bones still needs one place, as its points name bone 0. A place that stays
    // empty belongs to a bone that moves nothing, and it gets no limb.
    std::vector<std::optional<Bounds>> moved(std::max<std::size_t>(1, _data.bones.size()));
    const auto move = [&](std::size_t bone, Vec3 at) {
        if (moved[bone]) moved[bone]->Widen(at);
        else moved[bone] = Bounds::Of(at);
    };
    for (const auto& [at, normal, uv, color, bones, weight, unused] : _data.points) {
        _extent.Widen(at);
        low = {std::min(low.x, uv.x), std::min(low.y, uv.y)};
        high = {std::max(high.x, uv.x), std::max(high.y, uv.y)};
        // The weight is the first bone's share of 255: at 255 only the first counts, at 0 only the
        // second, at 100 the point widens both.
        if (weight > 0) move(bones[0], at);
        if (weight < 255) move(bones[1], at);
    }
    _picture = {low, high};
    for (std::size_t bone = 0; bone < moved.size(); ++bone)
        if (moved[bone]) _limbs.push_back({bone, *moved[bone]});
}

}    // namespace engine
