// What a mesh is made of, and how it's stored in NAME.mesh. The packer fills the same struct that the game reads.
// Metres; x right, y up, z forward; the front of a triangle is where its corners go clockwise.
#pragma once

#include "engine/data/Geometry.h"

namespace engine {

struct MeshPoint {
    Vec3 at, normal;                             // the normal has the length 1
    Vec2 uv;                                     // 0 to 1 over the picture, from its lower left corner
    std::uint32_t color = ~0u;                   // bytes r, g, b, a; multiplied with the picture, so shade stands here too
    std::array<std::uint8_t, 2> bones{};         // their places in the list of bones
    std::uint8_t weight = 255;                   // of the first one, the second one has the rest
    std::uint8_t unused = 0;
};

struct MeshData {
    struct Part {                                // of one material
        std::string material;                    // as the model's text names it; renderers have their own list, in this order
        std::vector<std::uint32_t> triangles;    // three points for each
    };
    struct Bone {
        std::string name;                        // of its object
        Matrix fromModel;                        // takes points of the model at rest to the bone
    };

    std::vector<MeshPoint> points;
    std::vector<Part> parts;
    std::vector<Bone> bones;                     // none: it moves as a whole

    std::string ToFile() const;
    static MeshData FromFile(std::string_view bytes);    // an error if it's damaged
    void Check() const;                          // an error if there are points or bones that aren't there, or numbers that are none
};

}    // namespace engine
