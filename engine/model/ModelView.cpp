/*
 * Works out what a camera sees and puts it in the order for drawing. The constructor does it all
 * at once: it sets the area, the matrices and the sides of the visible space, which the add
 * functions need, then lets these fill _places, _solid and _late. sort() comes last and turns the
 * two lists into _calls and _instances, where neighbours of one kind share a call. DrawModels()
 * makes such a view for a camera and hands it to the painter.
 */
#include "engine/model/ModelView.h"

#include "engine/model/Layers.h"
#include "engine/model/Lighting.h"
#include "engine/model/MeshRenderer.h"
#include "engine/model/ModelList.h"
#include "engine/render/Drawing.h"
#include "engine/render/Page.h"
#include "engine/ui/Graphic.h"

namespace engine {

namespace {

constexpr int LATE = 3000;                         // the queue of what isn't solid

// A ball around the eye, seen from within.
std::shared_ptr<Mesh> makeSky() {
    // The first and last of the 25 points in a row stand at the same place but have u = 0 and 1,
    // so the picture closes without running backwards.
    constexpr int AROUND = 24, UP = 12;
    constexpr float HALF = 3.14159265f;
    MeshData sky{.parts = {{}}};
    for (int y = 0; y <= UP; ++y)
        for (int x = 0; x <= AROUND; ++x) {
            const float u = float(x) / AROUND, v = float(y) / UP, wide = std::sin(v * HALF), angle = (u * 2 - 1) * HALF;
            sky.points.push_back({.at = {std::sin(angle) * wide, -std::cos(v * HALF), std::cos(angle) * wide}, .uv = {u, v}});
            const auto at = std::uint32_t(sky.points.size() - 1);
            // Two triangles join a point with its left neighbour and the row below; the first
            // column and row have none. Point 26 (x = 1, y = 1) gives 0, 25, 26 and 0, 26, 1.
            if (x && y) for (const std::uint32_t back : {AROUND + 2, 1, 0, AROUND + 2, 0, AROUND + 1}) sky.parts[0].triangles.push_back(at - back);
        }
    return std::make_shared<Mesh>(std::move(sky));
}

}    // namespace

ModelView::ModelView(const Camera& camera) : _graphics(camera.Pixels()) {
    const Vec2 pixels = camera.Pixels();
    // Neighbouring viewports round their shared edge alike, so no gap or overlap is left: half of
    // 1365 is 683 for both.
    const auto whole = [](Vec2 at) { return Vec2(std::round(at.x), std::round(at.y)); };
    _area = {whole(camera.Viewport.min * pixels), whole(camera.Viewport.max * pixels)};
    _toPicture = camera.Projection() * camera.View();
    const Matrix& place = camera.Place().World();
    _eye = place * Vec3();
    _ahead = Unit(place * Vec3(0, 0, 1) - _eye);
    // Each side is the last row of the matrix plus or minus one of the first three: i = 3 takes
    // row 1 with a minus, which is w - y > 0. Divided by the length of its normal, it gives
    // distances that can be compared with a radius.
    for (std::size_t i = 0; i < 6; ++i) {
        auto& side = _sides[i];
        const auto& m = _toPicture.m;
        for (std::size_t part = 0; part < 4; ++part) side[part] = m[part * 4 + 3] + m[part * 4 + i / 2] * (i % 2 ? -1.f : 1.f);
        const float length = Vec3(side[0], side[1], side[2]).Length();
        for (float& part : side) part /= std::max(length, 1e-9f);
    }
    if (_area.IsEmpty()) return;

    addSky(camera);
    const auto shows = [&](int layer) { return (camera.Layers & LayerBit(layer)) != 0; };
    const auto& list = ModelList::Now();
    for (MeshRenderer* renderer : list.meshes)
        if (shows(renderer->Owner()->Layer)) add(*renderer);
    for (const auto& [mesh, at, material, layer, only, isForAll, values] : MeshesOfFrame()) {
        if (!(isForAll || only.Get() == &camera) || !shows(layer)) continue;
        const auto places = addPlace(at);
        for (std::size_t part = 0; part < mesh->Data().parts.size(); ++part)
            add(mesh, part, *material, values, layer, places, at * mesh->Extent().Center());
    }
    for (Graphic* graphic : list.graphics)
        if (shows(graphic->Owner()->Layer)) add(*graphic, camera);
    sort();
}

ModelView::~ModelView() = default;

// False as soon as all balls lie wholly outside one side; the center of a ball of radius 1 may be
// 0.5 beyond it, but not 1.5. An empty list isn't seen, and add() counts on that when it takes
// limbs[0].
bool ModelView::isSeen(std::span<const Ball> all) const {
    return std::ranges::all_of(_sides, [&](const auto& side) {
        return std::ranges::any_of(all, [&](const Ball& ball) {
            const auto& [center, radius] = ball;
            return side[0] * center.x + side[1] * center.y + side[2] * center.z + side[3] > -radius;
        });
    });
}

std::uint32_t ModelView::addPlace(const Matrix& place) {
    const auto& m = place.m;
    // Rows of a matrix stored by columns, without the fourth, which is 0, 0, 0, 1 for a place. The
    // result counts places, not floats: after 24 floats it's 1.
    for (const std::size_t row : {0, 1, 2}) _places.insert(_places.end(), {m[row], m[4 + row], m[8 + row], m[12 + row]});
    return std::uint32_t(_places.size() / 12 - 1);
}

void ModelView::add(MeshRenderer& renderer) {
    const auto& mesh = renderer.GetMesh();
    if (!mesh || std::ranges::none_of(renderer.Materials(), [](auto& material) { return bool(material); })) return;
    const auto& bones = mesh->Data().bones;
    auto* skinned = bones.empty() ? nullptr : dynamic_cast<SkinnedRenderer*>(&renderer);
    const auto* objects = skinned ? &skinned->Bones() : nullptr;
    const Matrix& own = renderer.Place().World();
    const auto placeOf = [&](std::size_t bone) {
        // A missing bone leaves its points at the renderer's own place. A mesh without bones ends
        // there too, so bones[0] isn't touched.
        const Object* object = objects && bone < objects->size() ? (*objects)[bone].Get() : nullptr;
        return object ? object->Place().World() * bones[bone].fromModel : own;
    };

    std::vector<Matrix> moved;
    for (std::size_t bone = 0; bone < std::max<std::size_t>(1, bones.size()); ++bone) moved.push_back(placeOf(bone));
    std::vector<Ball> limbs;
    for (const auto& [bone, extent] : mesh->Limbs()) {
        const auto& m = moved[bone].m;
        // The longest axis of the matrix, so the ball still holds the limb when it's stretched one
        // way.
        const float size = std::max({Vec3(m[0], m[1], m[2]).Length(), Vec3(m[4], m[5], m[6]).Length(), Vec3(m[8], m[9], m[10]).Length()});
        limbs.push_back({moved[bone] * extent.Center(), extent.Radius() * size});
    }
    if (!isSeen(limbs)) return;

    // Taken before the loop, since the shader counts a point's bones from here.
    const auto places = std::uint32_t(_places.size() / 12);
    for (const Matrix& place : moved) addPlace(place);
    const Vec3 center = limbs[0].center;
    const std::size_t parts = std::min(renderer.Materials().size(), mesh->Data().parts.size());
    for (std::size_t part = 0; part < parts; ++part)
        if (const auto& material = renderer.Materials()[part])
            add(mesh, part, *material, {}, renderer.Owner()->Layer, places, center);
}

void ModelView::add(const std::shared_ptr<Mesh>& mesh, std::size_t part, const Material& material, const MaterialValues& values, int layer,
                    std::uint32_t places, Vec3 at) {
    // The values given for this drawing win over the material's; null if neither has the name.
    const auto valueOf = [&](auto MaterialValues::*list, std::string_view name) {
        const auto found = (values.*list).find(name);
        return found != (values.*list).end() ? &found->second : (material.*list).contains(name) ? &(material.*list).find(name)->second : nullptr;
    };
    const auto colorOf = [&](std::string_view name) {
        const Color* color = valueOf(&MaterialValues::Colors, name);
        return color ? *color : Color();
    };
    const float* gloss = valueOf(&MaterialValues::Numbers, Material::GLOSS);
    const auto addLayer = [&](const MaterialValues::Layer* layer_, Color tint, Look look, int queue) {
        static const MaterialValues::Layer plain;
        const auto& [given, offset, scale] = layer_ ? *layer_ : plain;
        Item item{.kind = {mesh, part, nullptr, look, layer}, .queue = queue, .distance = Dot(at - _eye, _ahead)};
        item.instance = {.places = float(places), .gloss = gloss ? *gloss : 0, .offset = offset, .scale = scale, .tint = tint};
        if (look.surface == Surface::BRIGHT || look.surface == Surface::LIT) {
            const auto& texture = given ? given : Texture::White();
            // Keeps the textures alive with the view; repeats in a row are left out.
            if (_held.empty() || _held.back() != texture) _held.push_back(texture);
            const Box shown = mesh->Picture();
            // A negative scale mirrors the picture, so the ends are put in order below: offset 1
            // and scale -1 run from 1 to 0.
            const Vec2 from = offset + shown.min * scale, to = offset + shown.max * scale;
            const Box part{{std::min(from.x, to.x), std::min(from.y, to.y)}, {std::max(from.x, to.x), std::max(from.y, to.y)}};
            const engine::Place& place = texture->placeOnModels(part);
            item.kind.page = place.Where();
            item.instance.offset = place(offset);
            // The difference drops the shift of place() and leaves only its scale.
            item.instance.scale = place(offset + scale) - place(offset);
        }
        (look.mixing == Mixing::SOLID ? _solid : _late).push_back(std::move(item));
    };

    const int queue = material.Queue < 0 ? LATE : material.Queue;
    const auto* main = valueOf(&MaterialValues::Layers, Material::MAIN);
    const auto* glitter = valueOf(&MaterialValues::Layers, Material::GLITTER);    // then the colour is its own
    const Color color = colorOf(Material::COLOR);
    addLayer(main, glitter ? Color() : color, material.OnModels(), queue);
    if (glitter && glitter->texture && color.a > 0) addLayer(glitter, color, {Surface::BRIGHT, Mixing::ADDS}, queue);
}

void ModelView::addSky(const Camera& camera) {
    const auto& material = Lighting::OfScene().Skybox;
    if (!material || camera.IsOrthographic || camera.Clears != CameraClears::ALL) return;
    static const auto& sky = *new auto(makeSky());
    // Halfway between near and far, so that straight ahead neither cuts the ball.
    const float size = (camera.Near + camera.Far) / 2;
    add(sky, 0, *material, {}, 0, addPlace(Matrix::Of(_eye, {}, {size, size, size})), _eye);
}

// It's drawn as on a canvas whose pixels are about as large as those of the picture, so that texts are sharp.
void ModelView::add(Graphic& graphic, const Camera& camera) {
    const Color color = graphic.GetColor() * graphic.Tint();
    if (color.a <= 0) return;
    if (const auto [mesh, material] = graphic.SeenFrom(_eye); mesh)
        return add(mesh, 0, *material, {.Colors = {{std::string(Material::COLOR), color}}}, graphic.Owner()->Layer, addPlace({}), mesh->Extent().Center());
    Matrix world = graphic.Place().World();
    const Vec3 at = world * Vec3(), wide(world.m[0], world.m[1], world.m[2]), high(world.m[4], world.m[5], world.m[6]);
    if (graphic.FacesCamera()) world = Matrix::Of(at, camera.Place().WorldRotation(), {wide.Length(), high.Length(), 1});
    const float distance = Dot(at - _eye, _ahead);
    if (distance <= 0) return;
    // How many pixels one unit of the larger axis takes on the screen, measured sideways from the
    // camera.
    const Vec2 step = camera.WorldToScreen(at + camera.Place().WorldRotation() * Vec3(std::max(wide.Length(), high.Length()), 0)) - camera.WorldToScreen(at);
    if (!(step.Length() > 0) || !std::isfinite(step.Length())) return;
    // Rounded up to a power of two, 90 to 128, so small moves of the camera seldom change it. The
    // space is shrunk by the same number, so the graphic keeps its size in the world.
    const float pixels = std::exp2(std::ceil(std::log2(step.Length())));

    const auto first = std::uint32_t(_graphics.drawing().batches.size());
    _graphics.BeginSpace(_toPicture * world * Matrix::Of({}, {}, {1 / pixels, 1 / pixels, 1}));
    // What one graphic throws is logged here, so EndSpace() still runs and the others are drawn.
    try {
        graphic.Draw(_graphics, Matrix::Of({}, {}, {pixels, pixels, 1}), color);
    } catch (...) {
        LogError(&graphic, "Draw");
    }
    _graphics.EndSpace();
    const auto count = std::uint32_t(_graphics.drawing().batches.size()) - first;
    if (count) _late.push_back({.queue = LATE, .distance = distance, .firstBatch = first, .batches = count});
}

void ModelView::sort() {
    // Solid ones by what goes into one call, in the order of their first.
    std::vector<const Kind*> kinds;
    std::vector<std::pair<std::size_t, const Item*>> solid;
    for (const Item& item : _solid) {
        const auto known = std::ranges::find_if(kinds, [&](const Kind* kind) { return *kind == item.kind; });
        // For a new kind, known is the end, and the number is the place it's about to get. Kinds
        // A, B, A give 0, 1, 0, and once sorted they need two calls.
        solid.push_back({std::size_t(known - kinds.begin()), &item});
        if (known == kinds.end()) kinds.push_back(&item.kind);
    }
    std::ranges::sort(solid);
    std::vector<const Item*> late;                 // of equal distance, later ones cover earlier ones
    for (const Item& item : _late) late.push_back(&item);
    // Low queues first, then from far to near. Items of one vector compare by address, so the last
    // key is the order in which they were added.
    std::ranges::sort(late, {}, [](const Item* item) { return std::tuple(item->queue, -item->distance, item); });

    const auto add = [&](const Item& item) {
        if (item.batches) return _calls.push_back({{}, item.firstBatch, item.batches});
        // Only neighbours are joined, so late ones keep their order even if that takes more calls.
        if (_calls.empty() || _calls.back().kind != item.kind) _calls.push_back({item.kind, std::uint32_t(_instances.size()), 0});
        ++_calls.back().count;
        _instances.push_back(item.instance);
    };
    for (const auto& [kind, item] : solid) add(*item);
    for (const Item* item : late) add(*item);
    _solid.clear(), _late.clear();
}

void DrawModels(Painter& painter, const Camera& camera, bool isLowest) {
    const auto& [meshes, graphics, lights, cameras] = ModelList::Now();
    const bool isBare = meshes.empty() && graphics.empty() && MeshesOfFrame().empty() && !Lighting::OfScene().Skybox;
    // A camera above others may still have its background to draw, even without models.
    if (isBare && (isLowest || camera.Clears != CameraClears::ALL)) return;
    const auto view = std::make_shared<ModelView>(camera);
    if (camera.Clears == CameraClears::ALL && !isLowest) {
        const auto [min, max] = view->Area();
        const std::uint32_t color = Packed(camera.Background);
        // A quad covers just this camera's area and leaves the rest of what lower cameras drew.
        painter.DrawQuads(nullptr, std::array<Vertex, 4>{{{min, {}, color}, {{min.x, max.y}, {}, color}, {max, {}, color}, {{max.x, min.y}, {}, color}}});
    }
    if (!view->IsEmpty()) painter.DrawModels(view);
}

}    // namespace engine
