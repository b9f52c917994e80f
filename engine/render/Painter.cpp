/*
 * Gathers the triangles of one picture into batches, which finish() hands to Paint. Each draw
 * finds its texture's place, cuts away what lies outside the clip box, and goes on with the last
 * batch if page, task, masks and space are the same. What lasts between calls lies in State. A
 * picture starts with begin(), and letGo() may release its textures and models once it is
 * finished; the lists keep their memory for the next one.
 */
#include "engine/render/Painter.h"

#include "engine/model/ModelView.h"
#include "engine/render/Drawing.h"
#include "engine/render/Material.h"

namespace engine {

namespace {

constexpr std::uint32_t COLORS = 0x00ffffff;

std::uint32_t mix(std::uint32_t a, std::uint32_t b, float t) { return a == b ? a : Packed(Mix(Unpacked(a), Unpacked(b), t)); }

Vertex mix(const Vertex& a, const Vertex& b, float t) {
    return {Mix(a.position, b.position, t), Mix(a.uv, b.uv, t), mix(a.color, b.color, t), mix(a.added, b.added, t)};
}

// What of a convex shape lies inside the box, side after side.
void cut(std::vector<Vertex>& shape, Box box) {
    static std::vector<Vertex> rest;
    const std::array<float (*)(Vec2, Box), 4> inside{
        [](Vec2 p, Box b) { return p.x - b.min.x; }, [](Vec2 p, Box b) { return b.max.x - p.x; },
        [](Vec2 p, Box b) { return p.y - b.min.y; }, [](Vec2 p, Box b) { return b.max.y - p.y; }};
    for (const auto distance : inside) {
        rest.clear();
        for (std::size_t i = 0; i < shape.size(); ++i) {
            const Vertex &a = shape[i], &b = shape[(i + 1) % shape.size()];
            const float from = distance(a.position, box), to = distance(b.position, box);
            if (from >= 0) rest.push_back(a);
            // The signs differ here, so the divisor is never 0. From x -10 to x 30, with the side
            // at 0, the distances are -10 and 30, t is 0.25, and the new corner lies at 0.
            if ((from >= 0) != (to >= 0)) rest.push_back(mix(a, b, from / (from - to)));
        }
        std::swap(shape, rest);
    }
}

// On the screen, and on the texture.
struct Extent { Box bounds, part; };

Extent extent(std::span<const Vertex> vertices) {
    // Needs at least one vertex: draw() turns empty lists away before it comes here.
    Extent all{{vertices[0].position, vertices[0].position}, {vertices[0].uv, vertices[0].uv}};
    const auto widen = [](Box& box, Vec2 point) {
        box.min = {std::min(box.min.x, point.x), std::min(box.min.y, point.y)};
        box.max = {std::max(box.max.x, point.x), std::max(box.max.y, point.y)};
    };
    for (const Vertex& vertex : vertices) {
        widen(all.bounds, vertex.position);
        widen(all.part, vertex.uv);
    }
    return all;
}

bool isWithin(Box inner, Box outer) {
    // Without this slack a uv that rounding has put at 1.00001 would ask for a repeating page.
    constexpr float ROUNDING = 1e-4f;
    const Vec2 margin{ROUNDING, ROUNDING};
    return Box{outer.min - margin, outer.max + margin}.Contains(inner.min)
           && Box{outer.min - margin, outer.max + margin}.Contains(inner.max);
}

}    // namespace

std::uint32_t Packed(Color color) {
    const auto byte = [](float part) { return std::uint32_t(std::clamp(part, 0.f, 1.f) * 255 + 0.5f); };
    return byte(color.r) | byte(color.g) << 8 | byte(color.b) << 16 | byte(color.a) << 24;
}

Color Unpacked(std::uint32_t color) {
    return Color::Bytes(color & 0xff, color >> 8 & 0xff, color >> 16 & 0xff, color >> 24);
}

constexpr int SCREEN = 0;                          // the space whose units are pixels

struct Painter::State {
    Drawing drawing;
    Vec2 size;
    std::vector<Box> clips;
    int masks = 0, space = SCREEN, modelCalls = 0;
    bool inShape = false, shapeShows = false;
    std::vector<std::shared_ptr<Texture>> held;    // what was drawn stays until the picture is done
    const Texture* last = nullptr;

    // Only the last batch may be continued: an earlier one would put the new triangles beneath
    // what was drawn since. The indices must follow before another batch is begun, as each batch
    // is one unbroken run of them. Models always get a new one, because a batch holds a single
    // view.
    Batch& batch(const std::shared_ptr<Page>& page, Batch::Task task) {
        auto& batches = drawing.batches;
        if (batches.empty() || batches.back().page != page || batches.back().task != task || batches.back().masks != masks
            || batches.back().space != space || task == Batch::MODELS)
            batches.push_back({page, task, masks, space, std::uint32_t(drawing.indices.size())});
        return batches.back();
    }

    void add(const Place& place, Batch::Task task, const Triangles& triangles, Effect effect) {
        auto& to = batch(place.Where(), task);
        // Callers number their vertices from 0 in 16 bits. Added to this 32-bit start, they let a
        // picture have more than 65,536 of them.
        const auto first = std::uint32_t(drawing.vertices.size());
        for (const auto& [position, uv, color, added] : triangles.vertices)
            drawing.vertices.push_back({position, place(uv), color, (added & COLORS) | std::uint32_t(effect) << 24});
        for (const auto index : triangles.indices) drawing.indices.push_back(first + index);
        to.count += std::uint32_t(triangles.indices.size());
    }

    void draw(const std::shared_ptr<Texture>& texture, const Place& place, const Triangles& triangles, Effect effect) {
        if (last != texture.get()) held.push_back(texture), last = texture.get();
        if (!inShape || shapeShows) add(place, Batch::PAINT, triangles, effect);
        if (inShape) add(place, Batch::ADD_MASK, triangles, effect);
    }
};

Painter::Painter(Vec2 size) : _state(std::make_unique<State>()) { begin(size); }
Painter::~Painter() = default;

void Painter::Draw(const std::shared_ptr<Texture>& texture, const Triangles& triangles, Blend blend) {
    draw(texture, triangles, blend == Blend::ADD ? Effect::ADD : Effect::NONE);
}

void Painter::Draw(const Material& material, const std::shared_ptr<Texture>& texture, const Triangles& triangles) {
    const auto& own = material.Picture(Material::MAIN);
    const auto& light = material.Picture(Material::SUB);
    std::vector<Vertex> changed;
    const auto drawLayer = [&](const MaterialValues::Layer& layer, Color tint, const std::shared_ptr<Texture>& picture, Effect effect) {
        changed.assign(triangles.vertices.begin(), triangles.vertices.end());
        for (Vertex& vertex : changed) {
            vertex.uv = layer.offset + vertex.uv * layer.scale;
            if (tint != Color{}) vertex.color = Packed(tint * Unpacked(vertex.color));
        }
        draw(picture, {changed, triangles.indices}, effect);
    };
    // The light is cut to the main picture, which serves as its mask. Inside an open shape that
    // can't be done, since inShape is a single flag and EndMask() would close the outer shape as
    // well. In another space the quad of PopMask(), which is in pixels, wouldn't fit the picture.
    const bool isLit = light.texture && !_state->inShape && _state->space == SCREEN;
    if (isLit) BeginMask(true);
    drawLayer(own, material.GetColor(Material::COLOR), texture ? texture : own.texture, material.OnCanvas());
    if (!isLit) return;
    EndMask();
    drawLayer(light, material.GetColor(Material::MASK_COLOR), light.texture, Effect::ADD);
    PopMask();
}

void Painter::DrawQuads(const std::shared_ptr<Texture>& texture, std::span<const Vertex> vertices, Blend blend) {
    // A multiple of 4, so that no quad is split, and less than the 65,536 that 16 bits can number:
    // 70,000 vertices go as 64,000 and 6,000.
    constexpr std::size_t MOST = 4 * 16'000;    // more have no number
    if (vertices.size() > MOST) {
        DrawQuads(texture, vertices.first(MOST), blend);
        return DrawQuads(texture, vertices.subspan(MOST), blend);
    }
    static std::vector<std::uint16_t> indices;
    const std::size_t count = vertices.size() / 4 * 6;
    // The list only grows, and serves all later calls. With 12 indices there, two quads are done
    // and it goes on at corner 8.
    for (auto corner = std::uint16_t(indices.size() / 6 * 4); indices.size() < count; corner += 4)
        for (const int offset : {0, 1, 2, 0, 2, 3}) indices.push_back(std::uint16_t(corner + offset));
    Draw(texture, {vertices, std::span(indices).first(count)}, blend);
}

void Painter::draw(const std::shared_ptr<Texture>& given, const Triangles& triangles, Effect effect) {
    if (triangles.vertices.empty()) return;
    const auto [bounds, part] = extent(triangles.vertices);
    const Box clip = Clip();
    if (bounds.Overlap(clip).IsEmpty()) return;

    const auto& texture = given ? given : Texture::White();
    const Vec2 shown = bounds.Size(), taken = part.Size() * texture->Size();
    // Texture pixels for each screen pixel along a side: 256 by 256 shown at 64 by 64 gives 4. The
    // 1 keeps a flat shape from dividing by 0.
    const float reduction = std::sqrt(taken.x * taken.y / std::max(1.f, shown.x * shown.y));
    // Uvs beyond 0 to 1 need a page that repeats, which a shared one can't do. A RenderTarget also
    // paints here what waits in it.
    const Place& place = texture->place(
        reduction, isWithin(part, {{0, 0}, {1, 1}}) ? std::nullopt : std::optional(PageKind::REPEATED));
    if (isWithin(bounds, clip)) return _state->draw(texture, place, triangles, effect);

    std::vector<Vertex> shape;
    std::vector<std::uint16_t> fan;
    const auto& [vertices, indices] = triangles;
    for (std::size_t i = 0; i + 2 < indices.size(); i += 3) {
        shape = {vertices[indices[i]], vertices[indices[i + 1]], vertices[indices[i + 2]]};
        cut(shape, clip);
        // The cut shape is convex, so it can be a fan around its first corner: 5 corners give 0 1
        // 2, 0 2 3 and 0 3 4. Fewer than 3 give nothing to draw.
        fan.clear();
        for (std::size_t corner = 2; corner < shape.size(); ++corner)
            fan.insert(fan.end(), {0, std::uint16_t(corner - 1), std::uint16_t(corner)});
        if (!fan.empty()) _state->draw(texture, place, {shape, fan}, effect);
    }
}

// Each box is cut with the one before, so Clip() only has to look at the last. Every PopClip()
// needs a push before it.
void Painter::PushClip(Box box) { _state->clips.push_back(Clip().Overlap(box)); }
void Painter::PopClip() { _state->clips.pop_back(); }

Box Painter::Clip() const {
    // Positions in another space aren't pixels, so the pushed boxes don't apply to them. This one
    // is wide enough to leave ordinary shapes whole.
    if (_state->space != SCREEN) return {{-1e9f, -1e9f}, {1e9f, 1e9f}};
    return _state->clips.empty() ? Box{{}, _state->size} : _state->clips.back();
}

void Painter::BeginSpace(const Matrix& toPicture) {
    // Batches refer to a matrix by this number, so it stays in the list after EndSpace(). Spaces
    // don't nest: the end of one leads back to the screen, not to the one before.
    _state->space = int(_state->drawing.spaces.size());
    _state->drawing.spaces.push_back(toPicture);
}

void Painter::EndSpace() { _state->space = SCREEN; }

void Painter::DrawModels(std::shared_ptr<ModelView> view) {
    const auto [min, max] = view->Area();
    const auto page = view->MakePage();
    const Vec2 part = (max - min) * Vec2(1 / float(page->Width), 1 / float(page->Height));
    // The batch has to be there before the indices go in, as it notes where they start. The quad
    // goes straight into the drawing, without the cutting that draw() does.
    Batch& batch = _state->batch(page, Batch::MODELS);
    auto& [vertices, indices, batches, spaces] = _state->drawing;
    const auto first = std::uint32_t(vertices.size());
    vertices.insert(vertices.end(), {{min, {}}, {{min.x, max.y}, {0, part.y}}, {max, part}, {{max.x, min.y}, {part.x, 0}}});
    indices.insert(indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
    batch.count = 6;
    _state->modelCalls += view->Calls();
    batch.models = std::move(view);
}

void Painter::BeginMask(bool visible) {
    _state->inShape = true;
    _state->shapeShows = visible;
}

void Painter::EndMask() {
    _state->inShape = false;
    ++_state->masks;
}

void Painter::PopMask() {
    // The count goes down first, so that the quad belongs to the masks around this shape. It goes
    // to add() directly, where no clip can make it smaller than the picture.
    --_state->masks;
    const Vec2 size = _state->size;
    const std::array<Vertex, 4> all{{{{0, 0}}, {{0, size.y}}, {size}, {{size.x, 0}}}};
    const std::array<std::uint16_t, 6> indices{0, 1, 2, 0, 2, 3};
    _state->add(Texture::White()->place(), Batch::DROP_MASKS, {all, indices}, Effect::NONE);
}

Vec2 Painter::Size() const { return _state->size; }
int Painter::Calls() const { return int(_state->drawing.batches.size()) + _state->modelCalls; }

void Painter::begin(Vec2 size) {
    auto& [vertices, indices, batches, spaces] = _state->drawing;
    vertices.clear(), indices.clear(), batches.clear();
    // This becomes space 0, SCREEN, and brings pixels to the range from -1 to 1: at a width of
    // 800, x 400 gives 400 * 2 / 800 - 1 = 0.
    spaces = {{{2 / size.x, 0, 0, 0, 0, 2 / size.y, 0, 0, 0, 0, 1, 0, -1, -1, 0, 1}}};
    *_state = {.drawing = std::move(_state->drawing), .size = size};    // with the room that the last picture took
}

void Painter::finish(std::optional<Color> background, Page* target) const { Paint(_state->drawing, _state->size, background, target); }

void Painter::letGo() {
    // The batches themselves stay until begin(), since Calls() still counts them.
    for (Batch& batch : _state->drawing.batches) batch.models.reset();
    _state->held.clear();
}

const Drawing& Painter::drawing() const { return _state->drawing; }

}    // namespace engine
