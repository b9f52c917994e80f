#pragma once

#include "engine/asset/Asset.h"
#include "engine/model/MeshData.h"

#include <memory>
#include <span>

namespace engine {

class MeshMemory;

struct Bounds {
    Vec3 min, max;

    static Bounds Of(Vec3 point) { return {point, point}; }
    void Widen(Vec3 to);
    Vec3 Center() const { return (min + max) * 0.5f; }
    float Radius() const { return (max - min).Length() / 2; }
};

// What a bone moves, at rest. Of a mesh without bones all of it is one.
struct Limb {
    std::size_t bone;
    Bounds extent;
};

// Points and triangles of a model: stored, or made in code. It reaches the graphics memory when it is first drawn.
class Mesh : public Asset {
public:
    Mesh();
    explicit Mesh(MeshData data);                  // an error if it's broken
    ~Mesh() override;

    const MeshData& Data() const { return _data; }
    const Bounds& Extent() const { return _extent; }    // of its points at rest
    const std::vector<Limb>& Limbs() const { return _limbs; }
    const Box& Picture() const { return _picture; }     // the part that it shows; beyond 0 and 1 pictures are repeated

    void SetData(MeshData data);
    void SetPoints(std::vector<MeshPoint> points); // as many as before; cheap enough for each frame

private:
    friend class MeshMemory;

    void measure();

    MeshData _data;
    Bounds _extent;
    std::vector<Limb> _limbs;
    Box _picture;
    std::uint32_t _version = 1, _pointsVersion = 1;    // grow with each change
    mutable std::unique_ptr<MeshMemory> _memory;
};

}    // namespace engine
