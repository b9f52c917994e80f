/*
 * Covers a row of rings with a skin. readRings turns the XML into bones, places and colors, and
 * MakeTube lays a row of corners around each ring, works out where each lies in the picture, and
 * joins neighbouring rows with triangles. Rows have the same number of corners throughout, which
 * the index arithmetic of the triangles relies on. The winding is settled at the end for the tube
 * as a whole.
 */
#include "standin/content/models/Tube.h"

#include "standin/content/models/Attributes.h"

#include <algorithm>
#include <numbers>
#include <sstream>

namespace content {

namespace {

constexpr float PI = std::numbers::pi_v<float>;
constexpr Vec2 UNIFORM{256, 512};      // the size of its picture

struct Ring {
    int bones[2];
    Vec3 at;
    Vec2 size;                         // width and depth
    float tilt;
    float part;                        // of the way along its place in the picture; below 0 as far as on the tube
    Color color;
};

// Where in the picture of a uniform a point lies, `along` the tube and `around` it. The shirt is cut like a poncho: unfolded
// at the shoulders, its back stands on its head.
Vec2 inUniform(std::string_view map, float along, float around, bool isBack) {
    // Front and back meet at the shoulders: with `along` 1 the front reaches 312 - 134 = 178 and
    // the back 48 + 130 = 178. Across, `around` takes the front from 70 to 186 over its first half
    // and the back from 186 to 70 over the second.
    if (map == "shirt") return isBack ? Vec2{186 - 116 * (around * 2 - 1), 48 + 130 * along} : Vec2{70 + 116 * around * 2, 312 - 134 * along};
    if (map == "sleeve") return {188 + 66 * along, 135 + 86 * around};
    if (map == "long") return {188 + 66 * along, 30 + 86 * around};
    if (map == "shorts") return {130 + 124 * around, 318 + 64 * along};
    if (map == "sock") return {194 + 60 * around, 227 + 84 * along};
    if (map == "glove") return {8 + 48 * around, 28 + 12 * along};
    if (map == "skin") return {8 + 240 * around, 400 + 100 * along};
    throw std::invalid_argument("a picture has no place for " + std::string(map));
}

std::vector<Ring> readRings(const engine::XmlElement& tube, const ShapeBones& bones) {
    std::vector<Ring> rings;
    const Color color = Attributes(tube).Tint("color");
    for (const auto& element : tube.children) {
        const Attributes ring(element);
        std::istringstream names(ring.Text("bone", ""));
        int two[2]{};
        int count = 0;
        for (std::string name; count < 2 && names >> name;) {
            const auto bone = std::ranges::find(bones, name, &ShapeBone::name);
            if (bone == bones.end()) ring.Fail("has no bone " + name);
            two[count++] = int(bone - bones.begin());
        }
        // One name fills both places, which MakeTube takes as full weight for that bone. Without a
        // name both stay 0, the first bone.
        if (count == 1) two[1] = two[0];
        // Shade 0 still leaves .35 of the light, and 1 leaves the color as it is.
        const float light = engine::Mix(.35f, 1, ring.Number("shade", 1));
        rings.push_back({{two[0], two[1]}, ring.Point("at"), ring.Size("size"), ring.Number("tilt", 0) * PI / 180, ring.Number("part", -1),
                         ring.Tint("color", color) * Color{light, light, light}});
    }
    if (rings.size() < 2) Attributes(tube).Fail("needs two rings");
    return rings;
}

}    // namespace

Solid MakeTube(const engine::XmlElement& element, const ShapeBones& bones, float detail) {
    const Attributes tube(element);
    const auto rings = readRings(element, bones);
    const std::string map = tube.Text("map", "");
    // Halved, rounded and doubled, so that the number is even and a corner falls exactly on the
    // left seam. 10 sides at detail .5 become 6.
    const int sides = std::max(4, int(std::lround(tube.Number("sides") * detail / 2)) * 2);
    const int row = sides + 2, count = int(rings.size());    // two seams: on its right and on its left
    // The exponent shapes the ring: 2 corners give 1, an ellipse; 4 give .5, which pushes the
    // diagonals outwards towards a rectangle.
    const float power = 2 / tube.Number("corners", 2), bumps = tube.Number("bumps", 0) * 8;
    const bool hasHalves = tube.Is("halves");                // the second bone is that of the left half, its pair that of the right one
    constexpr float MIDDLE = .001f;

    float low = 99, high = -99;
    std::vector<float> lengths{0};
    for (int i = 0; i < count; ++i) {
        const Ring& ring = rings[std::size_t(i)];
        low = std::min(low, ring.at.y), high = std::max(high, ring.at.y);
        // A change of width counts for .3 of itself, so that rings at one place but of different
        // sizes still move on in the picture.
        if (i) lengths.push_back(lengths.back() + (ring.at - rings[std::size_t(i - 1)].at).Length() + .3f * std::abs(ring.size.x - rings[std::size_t(i - 1)].size.x));
    }

    const Vec3 along = tube.Text("along", "y") == "z" ? Vec3{0, 0, 1} : Vec3{0, std::copysign(1.f, rings.back().at.y - rings.front().at.y), 0};
    const Vec3 right{1, 0, 0}, front = Cross(right, along);
    Solid solid;
    for (int i = 0; i < count; ++i) {
        const Ring& ring = rings[std::size_t(i)];
        const Vec3 deep = front * std::cos(ring.tilt) + along * std::sin(ring.tilt);
        for (int k = 0; k < row; ++k) {
            // Past the left seam k runs one ahead of the side, so that side sides / 2 comes twice,
            // once for the front and once for the back. The last k is side `sides`, at the same
            // place as side 0 but at the picture's other end.
            const int side = k <= sides / 2 ? k : k - 1;
            const bool isBack = k > sides / 2;
            const float angle = 2 * PI * float(side) / float(sides), c = std::cos(angle), s = std::sin(angle);
            // The remainder gives the last corner the same bump as the first; otherwise the right
            // seam would gape.
            const float bump = ring.size.x > 0 ? 1 + bumps * std::sin(float(side % sides) * 2.4f + float(i) * 2.1f) : 1;
            const float x = std::copysign(std::pow(std::abs(c), power), c) * ring.size.x / 2 * bump;
            const float z = std::copysign(std::pow(std::abs(s), power), s) * ring.size.y / 2 * bump;
            Corner corner{.at = ring.at + right * x + deep * z, .color = ring.color, .bones = {ring.bones[0], ring.bones[1]}, .weight = ring.bones[0] == ring.bones[1] ? 1 : .5f};
            // In the middle the first bone carries the corner alone. To the right of it the pair
            // replaces the second bone, so neither leg pulls at the other's side.
            if (hasHalves && std::abs(x) < MIDDLE) corner.weight = 1;
            else if (hasHalves && x > 0) corner.bones[1] = bones[std::size_t(ring.bones[1])].pair;
            // The face is laid on from the front by place, not by ring: x 0 is the picture's
            // middle, height 1.56 its lower edge and 1.876 its upper one. The back takes a single
            // column near the edge.
            if (map == "face") corner.picture = {isBack ? .02f : .5f - corner.at.x / .215f, 1 - (corner.at.y - 1.56f) / .316f};
            else if (map.empty()) corner.picture = {.5f, .5f};
            else if (map == "plain") corner.picture = {.02f, .02f};    // of a head's own picture
            else {
                // A part given by the ring wins. Otherwise a shirt goes by height and everything
                // else by the length along the skin.
                const float part = ring.part >= 0 ? ring.part : map == "shirt" ? (ring.at.y - low) / (high - low) : lengths[std::size_t(i)] / lengths.back();
                const Vec2 at = inUniform(map, part, float(side) / float(sides), isBack);
                corner.picture = {at.x / UNIFORM.x, at.y / UNIFORM.y};
            }
            solid.corners.push_back(corner);
        }
    }

    auto& triangles = solid.triangles[""];
    float outwards = 0;
    for (int i = 0; i + 1 < count; ++i)
        for (int k = 0; k + 1 < row; ++k) {
            // Between the two copies of the left seam there is no width to cover.
            if (k == sides / 2) continue;
            const int a = i * row + k, b = a + 1, c = a + row, d = c + 1;
            for (const auto& [p, q, r] : {std::array{a, c, b}, {b, c, d}}) {
                const Vec3 u = solid.corners[std::size_t(p)].at, v = solid.corners[std::size_t(q)].at, w = solid.corners[std::size_t(r)].at;
                // Sums how far the triangles look away from the middle between their two rings. As
                // all are wound alike, the sign of the sum decides for the whole tube, and a few
                // flat or hollow places can't tip it.
                outwards += Dot(Cross(v - u, w - u), (u + v + w) * (1 / 3.f) - (rings[std::size_t(i)].at + rings[std::size_t(i + 1)].at) * .5f);
                for (const int corner : {p, q, r}) triangles.push_back(corner);
            }
        }
    Solid::FaceOutwards(triangles, 0, outwards);
    return solid;
}

}    // namespace content
