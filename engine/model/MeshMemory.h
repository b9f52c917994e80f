#pragma once

#include <cstdint>

namespace engine {

// What the graphics memory has of a mesh.
class MeshMemory {};

}    // namespace engine
