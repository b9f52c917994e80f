#include "engine/model/DrawMesh.h"

namespace engine {

void DrawMesh(std::shared_ptr<Mesh>, const Matrix&, std::shared_ptr<Material>, int, Ref<Camera>, MaterialValues) {}

}    // namespace engine
