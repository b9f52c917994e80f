/*
 * Copies a mesh into one vertex array and two buffers, for points and corners. Of() is the way in:
 * it makes the copy on first use and lets take() upload whatever the version numbers show as
 * changed. Use() then binds the array, and PartAt() gives a part's stretch of the shared corner
 * buffer.
 */
#include "engine/model/MeshMemory.h"

#include "engine/device/Window.h"

#include <GLES3/gl3.h>

namespace engine {

MeshMemory::~MeshMemory() {
    // Names of a lost context may stand for other objects in the present one, so they aren't
    // deleted there.
    if (!_array || _context != Window::Context()) return;
    glDeleteVertexArrays(1, &_array);
    glDeleteBuffers(2, _buffers);
}

MeshMemory& MeshMemory::Of(const Mesh& mesh) {
    if (!mesh._memory) mesh._memory = std::make_unique<MeshMemory>();
    mesh._memory->take(mesh);
    return *mesh._memory;
}

void MeshMemory::Use() const { glBindVertexArray(_array); }

void MeshMemory::take(const Mesh& mesh) {
    // If only _pointsVersion differs, the corners and _parts stay.
    const bool isLost = _context != Window::Context(), isOther = isLost || _version != mesh._version;
    if (!isOther && _pointsVersion == mesh._pointsVersion) return;
    if (isLost) {
        glGenVertexArrays(1, &_array);
        glGenBuffers(2, _buffers);
    }
    _context = Window::Context();
    _version = mesh._version, _pointsVersion = mesh._pointsVersion;

    // The array must be bound first, because it remembers the corner buffer and the attributes set
    // below.
    glBindVertexArray(_array);
    glBindBuffer(GL_ARRAY_BUFFER, _buffers[0]);
    const auto& points = mesh.Data().points;
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(points.size() * sizeof(MeshPoint)), points.data(), isOther ? GL_STATIC_DRAW : GL_STREAM_DRAW);
    if (!isOther) return;

    std::vector<std::uint32_t> corners;
    _parts.clear();
    for (const auto& part : mesh.Data().parts) {
        // Parts of 6 and 9 corners get {0, 6} and {6, 9}.
        _parts.push_back({std::uint32_t(corners.size()), std::uint32_t(part.triangles.size())});
        corners.insert(corners.end(), part.triangles.begin(), part.triangles.end());
    }
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, _buffers[1]);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(corners.size() * 4), corners.data(), GL_STATIC_DRAW);

    // Counts up the locations 0 to 4 of the vertex shader; bytes arrive there as 0 to 1.
    auto add = [index = 0u](int count, GLenum type, std::size_t offset) mutable {
        glEnableVertexAttribArray(index);
        glVertexAttribPointer(index++, count, type, type == GL_UNSIGNED_BYTE, sizeof(MeshPoint), reinterpret_cast<void*>(offset));
    };
    add(3, GL_FLOAT, offsetof(MeshPoint, at));
    add(3, GL_FLOAT, offsetof(MeshPoint, normal));
    add(2, GL_FLOAT, offsetof(MeshPoint, uv));
    add(4, GL_UNSIGNED_BYTE, offsetof(MeshPoint, color));
    add(4, GL_UNSIGNED_BYTE, offsetof(MeshPoint, bones));
}

}    // namespace engine
