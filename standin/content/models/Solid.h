// What shapes are made of until they are written: points and triangles, by material.
#pragma once

#include "engine/data/Geometry.h"

#include <map>
#include <string>
#include <vector>

namespace content {

using engine::Color;
using engine::Quaternion;
using engine::Vec2;
using engine::Vec3;

struct Corner {
    Vec3 at, normal;
    Vec2 picture;                      // from its upper left corner, 1 1 is its lower right one
    Color color;
    int bones[2]{};
    float weight = 1;                  // of the first bone
};

struct Solid {
    std::vector<Corner> corners;
    std::map<std::string, std::vector<int>> triangles;    // three corners each, by the material's name

    void Add(const Solid& other);
    // Turns those from `begin` on so that their fronts look away from the inside, given for each triangle.
    static void FaceOutwards(std::vector<int>& triangles, std::size_t begin, float outwards);
    Solid Towards(Vec3 side) const;    // those triangles that lie rather there than to another side, by their middles
    void FindNormals();                // soft ones; corners at one place share theirs
};

}    // namespace content
