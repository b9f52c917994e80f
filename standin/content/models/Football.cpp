/*
 * Builds a ball from an icosahedron with its corners cut off. Each of the 12 corners becomes a
 * dark pentagon and each of the 20 triangles a light hexagon. A face is divided into rings and
 * pushed out onto the sphere, and its outermost ring has the colour of the seam.
 */
#include "standin/content/models/Football.h"

#include "standin/content/models/Attributes.h"

#include <algorithm>
#include <numbers>

namespace content {

Solid MakeFootball(const engine::XmlElement& element) {
    const Attributes ball(element);
    const float radius = ball.Number("radius");
    const Color seam = ball.Tint("seam");

    // The corners of an icosahedron, cut off at a third of each edge.
    constexpr float GOLDEN = std::numbers::phi_v<float>;
    std::vector<Vec3> corners;
    for (const float a : {-1.f, 1.f})
        for (const float b : {-GOLDEN, GOLDEN}) corners.insert(corners.end(), {{0, a, b}, {a, b, 0}, {b, 0, a}});
    for (Vec3& corner : corners) corner = Unit(corner);
    // On the unit sphere, neighbouring corners have a dot product of about 0.447, others -0.447 or
    // -1, and a corner with itself 1. The window lets only neighbours through.
    const auto areNear = [](Vec3 a, Vec3 b) { return Dot(a, b) > .4f && Dot(a, b) < .5f; };
    // The order matters: third(a, b) lies near a, third(b, a) near b.
    const auto third = [](Vec3 a, Vec3 b) { return engine::Mix(a, b, 1 / 3.f); };

    Solid solid;
    auto& triangles = solid.triangles[""];
    const auto addFace = [&](Vec3 middle, std::vector<Vec3> rim, Color color) {
        const Vec3 x = Unit(rim[0] - middle * Dot(rim[0], middle)), y = Cross(middle, x);
        // The rim comes in no useful order. Sorted by angle about the middle, neighbours in the
        // list are neighbours on the face.
        std::ranges::sort(rim, {}, [&](Vec3 p) { return std::atan2(Dot(p, y), Dot(p, x)); });
        const int first = int(solid.corners.size()), count = int(rim.size());
        const auto addCorner = [&](Vec3 p, Color tint) {
            const Vec3 out = Unit(p);
            solid.corners.push_back({.at = out * radius, .normal = out, .picture = {.5f, .5f}, .color = tint});
        };
        addCorner(middle, color);
        // After the middle come three rings of `count` corners each. As the colour changes only
        // between 0.93 and 1, the seam stays narrow.
        for (const float out : {.55f, .93f, 1.f})
            for (const Vec3 p : rim) addCorner(engine::Mix(middle, p, out), out == 1 ? seam : color);
        const std::size_t begin = triangles.size();
        // A fan joins the middle to the first ring, then two triangles for each side join one ring
        // to the next. A pentagon has 16 corners and 25 triangles, a hexagon 19 and 30.
        for (int i = 0; i < count; ++i) {
            const int j = (i + 1) % count;
            for (const int corner : {0, 1 + i, 1 + j}) triangles.push_back(first + corner);
            for (const int ring : {1, 1 + count})
                for (const int corner : {ring + i, ring + count + i, ring + j, ring + j, ring + count + i, ring + count + j}) triangles.push_back(first + corner);
        }
        const auto at = [&](std::size_t i) { return solid.corners[std::size_t(triangles[begin + i])].at; };
        // All triangles of a face run the same way round, so the first one tells whether they look
        // outwards.
        Solid::FaceOutwards(triangles, begin, Dot(Cross(at(1) - at(0), at(2) - at(0)), middle));
    };

    for (const Vec3 a : corners) {
        std::vector<Vec3> rim;
        for (const Vec3 b : corners) if (areNear(a, b)) rim.push_back(third(a, b));
        addFace(a, rim, ball.Tint("dark"));
    }
    // With i < j < k each triangle is met once. Every edge gives two rim points, one near each
    // end.
    for (std::size_t i = 0; i < corners.size(); ++i)
        for (std::size_t j = i + 1; j < corners.size(); ++j)
            for (std::size_t k = j + 1; k < corners.size(); ++k) {
                const Vec3 a = corners[i], b = corners[j], c = corners[k];
                if (areNear(a, b) && areNear(b, c) && areNear(a, c))
                    addFace(Unit(a + b + c) * .93f, {third(a, b), third(b, a), third(b, c), third(c, b), third(a, c), third(c, a)}, ball.Tint("light"));
            }
    return solid;
}

}    // namespace content
