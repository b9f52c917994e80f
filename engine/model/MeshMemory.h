#pragma once

#include "engine/model/Mesh.h"

namespace engine {

// What the graphics memory has of a mesh. It's filled again after that was lost.
class MeshMemory {
public:
    static MeshMemory& Of(const Mesh& mesh);       // as it is now
    MeshMemory() = default;
    MeshMemory(const MeshMemory&) = delete;
    ~MeshMemory();

    void Use() const;                              // its points, for what is drawn next
    struct Part { std::uint32_t first, count; };   // corners
    const Part& PartAt(std::size_t part) const { return _parts[part]; }

private:
    void take(const Mesh& mesh);

    std::uint32_t _context = 0, _version = 0, _pointsVersion = 0;
    std::uint32_t _array = 0, _buffers[2]{};       // points, corners
    std::vector<Part> _parts;
};

}    // namespace engine
