/*
 * Makes simple meshes in code and hangs them on scene objects. The ball and the limbs of a figure
 * are lists of rings that turned joins into a round body, while the pitch is one flat rectangle.
 * plain gives the material and show puts both on the object through a new MeshRenderer.
 */
#include "client/match/presentation/PlainModels.h"

#include "engine/model/MeshRenderer.h"

#include <numbers>

namespace match::PlainModels {

namespace {

struct Ring { float height, radius; std::uint32_t color = ~0u; };

// What a line around the upright axis makes, from its lowest ring to its highest.
std::shared_ptr<Mesh> turned(const std::vector<Ring>& rings) {
    constexpr std::uint32_t SIDES = 12;
    MeshData data{.parts = {{}}};
    for (std::size_t i = 0; i < rings.size(); i++) {
        // The first and last ring have one neighbour only and stand in for the missing one.
        const Ring &below = rings[i ? i - 1 : 0], &above = rings[std::min(i + 1, rings.size() - 1)];
        // Makes 13 points per ring: the last lies on the first and closes the round.
        for (std::uint32_t side = 0; side <= SIDES; side++) {
            const float angle = 2 * std::numbers::pi_v<float> * float(side) / SIDES, x = std::sin(angle), z = std::cos(angle);
            const float rise = above.height - below.height;
            // The normal stands across the slope between the neighbours: with equal radii it
            // points straight outwards, with a narrower ring above it tilts up.
            data.points.push_back({.at = {x * rings[i].radius, rings[i].height, z * rings[i].radius},
                                   .normal = Unit({x * rise, below.radius - above.radius, z * rise}), .color = rings[i].color});
        }
    }
    for (std::uint32_t i = 0; i + 1 < rings.size(); i++)
        for (std::uint32_t side = 0; side < SIDES; side++) {
            // b is the point above a. Ring 1, side 2 gives a = 15 and b = 28, so the triangles are
            // 15, 28, 16 and 16, 28, 29.
            const std::uint32_t a = i * (SIDES + 1) + side, b = a + SIDES + 1;
            for (const auto corner : {a, b, a + 1, a + 1, b, b + 1}) data.parts[0].triangles.push_back(corner);
        }
    return std::make_shared<Mesh>(std::move(data));
}

std::shared_ptr<Material> plain(const char* shader, Color color = {}) {
    auto material = std::make_shared<Material>(shader);
    material->Colors[std::string(Material::COLOR)] = color;
    return material;
}

void show(Ref<Object> object, std::shared_ptr<Mesh> mesh, std::shared_ptr<Material> material) {
    const auto shown = object->Add<MeshRenderer>();
    shown->SetMesh(std::move(mesh));
    shown->SetMaterials({std::move(material)});
}

}    // namespace

void AddPitch(Ref<Object> root) {
    constexpr float LENGTH = 70, WIDTH = 50;           // half of what the stadium has inside
    MeshData data{.parts = {{.triangles = {0, 1, 2, 2, 1, 3}}}};
    // The order of the corners must fit the indexes above: 0, 1, 2 and 2, 1, 3 share the edge from
    // 1 to 2.
    for (const Vec3 corner : {Vec3(-LENGTH, 0, -WIDTH), Vec3(-LENGTH, 0, WIDTH), Vec3(LENGTH, 0, -WIDTH), Vec3(LENGTH, 0, WIDTH)})
        data.points.push_back({.at = corner, .normal = {0, 1, 0}});
    show(NewObject("pitch", root), std::make_shared<Mesh>(std::move(data)), plain("Match/Grass"));
}

void AddBall(Ref<Object> ball) {
    constexpr float RADIUS = 0.11F;
    std::vector<Ring> rings;
    // Nine rings from pole to pole: i = 0 has radius 0 at the bottom, i = 4 the full 0.11 at
    // height 0. Odd ones are grey, which makes bands.
    for (int i = 0; i <= 8; i++) {
        const float angle = std::numbers::pi_v<float> * float(i) / 8;
        rings.push_back({-RADIUS * std::cos(angle), RADIUS * std::sin(angle), i % 2 ? 0xff606060 : ~0u});
    }
    show(ball, turned(rings), plain("Basic/Lit"));
}

// A limb for each bone that bends: from its joint to the next one.
void AddFigure(Ref<Object> player, Color shirt) {
    constexpr Color SKIN = Color::Bytes(226, 176, 140), SHORTS = Color::Bytes(245, 245, 245), BOOTS = Color::Bytes(40, 40, 44);
    struct Limb { const char* name; float from, to, thick, thin; Color color; };    // above the joint, in metres
    const Limb limbs[]{
        {"sk_hips", 0.14F, -0.1F, 0.16F, 0.17F, SHORTS}, {"sk_belly", 0.2F, -0.02F, 0.18F, 0.15F, shirt}, {"sk_chest", 0.25F, -0.02F, 0.15F, 0.18F, shirt},
        {"sk_neck", 0.12F, -0.02F, 0.05F, 0.06F, SKIN}, {"sk_head", 0.24F, -0.01F, 0.09F, 0.08F, SKIN},
        {"sk_arm", 0.04F, -0.28F, 0.07F, 0.055F, shirt}, {"sk_elbow", 0, -0.25F, 0.045F, 0.035F, SKIN}, {"sk_hand", 0, -0.16F, 0.035F, 0.04F, SKIN},
        {"sk_thigh", 0.02F, -0.42F, 0.105F, 0.07F, SHORTS}, {"sk_knee", 0.02F, -0.42F, 0.06F, 0.045F, SKIN}, {"sk_foot", 0.04F, -0.08F, 0.05F, 0.06F, BOOTS}};
    for (auto& [name, from, to, thick, thin, color] : limbs) {
        // The ends close within 2 cm. "sk_arm" has rings at -0.28, -0.26, 0.02 and 0.04, with
        // radii 0, 0.055, 0.07 and 0.
        const auto mesh = turned({{to, 0}, {to + 0.02F, thin}, {from - 0.02F, thick}, {from, 0}});
        const auto material = plain("Basic/Lit", color);
        // Middle bones have the bare name, paired ones a suffix; names not found are skipped. Both
        // sides share one mesh and material.
        for (const char* side : {"", "_l", "_r"})
            if (const auto bone = player->FindBelow(std::string(name) + side)) show(bone, mesh, material);
    }
}

}    // namespace match::PlainModels
