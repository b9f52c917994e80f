#pragma once

#include "engine/model/Mesh.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"

namespace engine {

// Shows a mesh in this frame only, to one camera or, without one, to all that show the layer. The material is taken as it
// is when the frame is drawn; `values` stand in place of its own.
void DrawMesh(std::shared_ptr<Mesh> mesh, const Matrix& place, std::shared_ptr<Material> material, int layer,
              Ref<Camera> camera = {}, MaterialValues values = {});

struct MeshOfFrame {
    std::shared_ptr<Mesh> mesh;
    Matrix place;
    std::shared_ptr<Material> material;
    int layer;
    Ref<Camera> camera;
    bool isForAll;
    MaterialValues values;
};
const std::vector<MeshOfFrame>& MeshesOfFrame();

}    // namespace engine
