/*
 * Merges, turns, filters and smooths meshes whose triangles are triples of indices into one shared
 * list of corners. Whatever copies corners therefore has to shift or renumber the indices as well.
 */
#include "standin/content/models/Solid.h"

#include <array>

namespace content {

void Solid::Add(const Solid& other) {
    // Taken before the corners are appended: with 10 corners here already, index 3 of the other
    // solid becomes 13.
    const int first = int(corners.size());
    corners.insert(corners.end(), other.corners.begin(), other.corners.end());
    for (auto& [material, from] : other.triangles)
        for (const int corner : from) triangles[material].push_back(first + corner);
}

void Solid::FaceOutwards(std::vector<int>& triangles, std::size_t begin, float outwards) {
    if (outwards >= 0) return;
    // Swapping two of the three corners reverses the direction in which a triangle is wound.
    for (; begin < triangles.size(); begin += 3) std::swap(triangles[begin], triangles[begin + 1]);
}

Solid Solid::Towards(Vec3 side) const {
    Solid kept;
    for (auto& [material, from] : triangles)
        for (std::size_t i = 0; i + 2 < from.size(); i += 3) {
            const Vec3 middle = corners[std::size_t(from[i])].at + corners[std::size_t(from[i + 1])].at + corners[std::size_t(from[i + 2])].at;
            // The sum isn't divided by 3, as both sides of the comparison grow alike. Towards {0,
            // 0, 1}, a sum of x 3 and z 2 is dropped, x 1 and z 2 is kept.
            if (Dot(middle, side) < std::max(std::abs(middle.x), std::abs(middle.z))) continue;
            for (std::size_t corner = i; corner < i + 3; ++corner) {
                kept.triangles[material].push_back(int(kept.corners.size()));
                kept.corners.push_back(corners[std::size_t(from[corner])]);
            }
        }
    return kept;
}

void Solid::FindNormals() {
    std::map<std::array<long, 3>, Vec3> sums;
    // Rounding to 1/4000 gives corners that were doubled at seams the same key.
    const auto place = [](Vec3 v) { return std::array{std::lround(v.x * 4000), std::lround(v.y * 4000), std::lround(v.z * 4000)}; };
    for (auto& [material, list] : triangles)
        for (std::size_t i = 0; i < list.size(); i += 3) {
            const auto at = [&](std::size_t corner) { return corners[std::size_t(list[i + corner])].at; };
            // Left at its full length, so that larger triangles count for more in the sum.
            const Vec3 normal = Cross(at(1) - at(0), at(2) - at(0));
            for (std::size_t corner = 0; corner < 3; ++corner) sums[place(at(corner))] += normal;
        }
    for (Corner& corner : corners) corner.normal = Unit(sums[place(corner.at)]);
}

}    // namespace content
