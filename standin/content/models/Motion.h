// Motions from tables of key frames: content/README.md tells how they are written.
#pragma once

#include "standin/content/Rows.h"
#include "standin/content/models/Shape.h"

namespace content {

// The person who moves: its bones, and the points of its skin that must not sink into the grass.
struct Mover {
    ShapeBones bones;
    std::vector<Corner> skin;

    explicit Mover(const Shape& shape, const std::string& parts);
};

// One row of motions.tsv, played by the rows of its key table: a clip as the game reads it.
std::string MakeClip(const Rows& row, const std::string& keys, const Mover& mover);

std::string MakeHierarchy(const ShapeBones& bones);

}    // namespace content
