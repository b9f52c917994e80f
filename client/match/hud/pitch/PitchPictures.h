// What the display draws onto the grass.
#pragma once

#include "client/Client.h"
#include "engine/model/Mesh.h"
#include "engine/render/Material.h"

namespace match::panel {

// A flat piece of the pitch at some height: x along it, y of the box across. It shows its picture whole, as seen by our team.
std::shared_ptr<Mesh> FlatMesh(Box area, float height);
void DrawOnPitch(const std::shared_ptr<Mesh>& mesh, const std::shared_ptr<Material>& material, MaterialValues values = {});

}    // namespace match::panel
