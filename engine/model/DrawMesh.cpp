#include "engine/model/DrawMesh.h"

#include "engine/object/World.h"

namespace engine {

namespace {

std::vector<MeshOfFrame> all;

// They stay until the next frame begins: a picture may be asked for after this one.
[[maybe_unused]] const bool forgotten = World::At(Stage::INPUT, [] { all.clear(); });

}    // namespace

void DrawMesh(std::shared_ptr<Mesh> mesh, const Matrix& place, std::shared_ptr<Material> material, int layer, Ref<Camera> camera,
              MaterialValues values) {
    if (mesh && material) all.push_back({std::move(mesh), place, std::move(material), layer, camera, !camera, std::move(values)});
}

const std::vector<MeshOfFrame>& MeshesOfFrame() { return all; }

}    // namespace engine
