/*
 * Flattens the trees of the shown canvases into one list of steps from back to front. Draw runs
 * through it forwards and ObjectAt backwards, so that what is drawn last is the first to be
 * touched. Both call refresh() before they read it, which makes the list anew if World::Changes()
 * differs from the number noted last time. The steps keep where an object stands, while places,
 * colours and fading are read at each use.
 */
#include "engine/ui/ShownList.h"

#include "engine/model/ModelList.h"
#include "engine/model/ModelView.h"
#include "engine/object/World.h"
#include "engine/render/Screen.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Mask.h"
#include "engine/ui/Part.h"

#include <ranges>

namespace engine {

namespace {

constexpr int NONE = -1;

// Where an object stands among what is shown. Canvases and areas are numbers in the lists below.
struct Scope { int canvas, area; bool touchable; const CanvasGroup* group; };

struct Step {
    enum Kind : std::uint8_t { DRAW, BEGIN_CLIP, END_CLIP, SHAPE, END_SHAPE };

    Kind kind;
    Scope scope;
    Object* object;
    Graphic* graphic = nullptr;
    const Mask* mask = nullptr;    // of a shape
};

struct Area { const Object* object; int outer; };    // touches outside of it don't reach what stands in it

// Pointers stay good until World::Changes() is another number.
std::vector<Step> steps;
std::vector<Area> areas;
std::vector<const Canvas*> shown;
std::uint32_t madeAt = 0;

std::vector<Ref<Canvas>> canvases;

// From its scene down to the canvas. What outlives all scenes comes after them.
std::vector<int> pathOf(const Canvas& canvas, const std::vector<Scene>& scenes) {
    std::vector<int> path;
    for (const Object* object = canvas.Owner().Get(); object; object = object->Parent().Get()) path.push_back(object->SiblingIndex());
    path.push_back(int(std::ranges::find(scenes, Scene::Of(canvas.Owner())) - scenes.begin()));
    // Collected upwards but compared downwards: sibling index 2 under root 0 in the scene at index
    // 1 gives 1, 0, 2. A path sorts before the longer ones that begin with it, so a canvas lies
    // beneath those inside it.
    std::ranges::reverse(path);
    return path;
}

// Takes the object's running mask and sets it to null if no running graphic can be its shape.
// add() relies on this: it writes END_SHAPE only where a SHAPE was written, which keeps the
// painter's masks in pairs.
void addGraphics(Object& object, const Scope& scope, const Mask*& mask) {
    bool hasShape = false;
    for (const auto& component : object.Components()) {
        if (!component->IsRunning() || !component->GetClass().Is(Graphic::CLASS)) continue;
        const bool isShape = mask && !std::exchange(hasShape, true);
        steps.push_back({isShape ? Step::SHAPE : Step::DRAW, scope, &object, static_cast<Graphic*>(component.get()), mask});
    }
    if (!hasShape) mask = nullptr;    // nothing to cut to
}

// The scope is a copy, so what an object changes in it holds for its children and not for its
// siblings.
void add(Object& object, Scope scope, bool isCanvas = false) {
    // A canvas in a canvas: with an order of its own it isn't shown here, and switched off not at all.
    const auto* canvas = isCanvas ? nullptr : Part<Canvas>(object);
    if (!object.IsActive() || (canvas && (!canvas->IsRunning() || canvas->HasOwnOrder()))) return;

    // The nearest reception decides, a switched off one too; a running one further down makes its
    // branch touchable again.
    if (const auto* reception = Part<TouchReception>(object)) scope.touchable = reception->IsRunning();
    if (const auto* group = RunningPart<CanvasGroup>(object)) scope.group = group;
    const auto* mask = RunningPart<Mask>(object);
    const bool clips = RunningPart<RectMask>(object);

    // Before the clip and the new area, so an object's own graphics aren't cut by its own
    // RectMask.
    addGraphics(object, scope, mask);
    if (clips) steps.push_back({Step::BEGIN_CLIP, scope, &object});
    if (clips || mask) {
        areas.push_back({&object, scope.area});
        scope.area = int(areas.size()) - 1;
    }
    object.EachChild([&](Object& child) { add(child, scope); });
    // Closed in the reverse order of opening: the shape came before the clip, so it ends after it.
    if (clips) steps.push_back({Step::END_CLIP, scope, &object});
    if (mask) steps.push_back({Step::END_SHAPE, scope, &object});
}

void refresh() {
    if (madeAt == World::Changes()) return;
    steps.clear();
    areas.clear();
    shown.clear();

    struct Entry { int order; std::vector<int> path; const Canvas* canvas; };
    std::vector<Entry> entries;
    const auto scenes = Scene::All();
    std::erase_if(canvases, [](auto& canvas) { return !canvas; });
    for (const auto& canvas : canvases)
        if (canvas->IsShown() && (canvas->IsOutermost() || canvas->HasOwnOrder()))
            entries.push_back({canvas->Order(), pathOf(*canvas, scenes), canvas.Get()});
    std::ranges::sort(entries, {}, [](const Entry& entry) { return std::tie(entry.order, entry.path); });
    for (const Entry& entry : entries) {
        const auto around = entry.canvas->Owner()->Parent();
        // A canvas with its own order starts afresh, not cut by masks around it and touchable, but
        // it still fades with the group that encloses it. Its number is the place in shown that it
        // gets on the next line.
        add(*entry.canvas->Owner(), {int(shown.size()), NONE, true, Enclosing().Group(around.Get())}, true);
        shown.push_back(entry.canvas);
    }
    madeAt = World::Changes();
}

std::vector<Matrix> canvasMatrices() {
    std::vector<Matrix> all;
    for (const Canvas* canvas : shown) all.push_back(canvas->ToScreen());
    return all;
}

Box boundsOf(const Object& object, const Matrix& toScreen) {
    const auto corners = object.Place().WorldCorners();
    const Vec2 size = object.Place().Size();
    if (size.x <= 0 || size.y <= 0) return {};
    const Vec2 first = toScreen * corners[0];
    Box box{first, first};
    // The box is upright: around a turned rectangle it is larger than the rectangle itself,
    // whereas covers() tests the exact one.
    for (const Vec3& corner : corners) {
        const Vec2 point = toScreen * corner;
        box = {{std::min(box.min.x, point.x), std::min(box.min.y, point.y)}, {std::max(box.max.x, point.x), std::max(box.max.y, point.y)}};
    }
    return box;
}

bool covers(const Object& object, const Matrix& toScreen, Vec2 pixels) {
    const auto m = (toScreen * object.Place().World()).m;
    const float turned = m[0] * m[5] - m[1] * m[4];
    // Written with a not, so that NaN is refused as well.
    if (!(std::abs(turned) > 1e-9f)) return false;    // scaled to nothing
    const Vec2 way = pixels - Vec2{m[12], m[13]};
    // Undoes the matrix in two dimensions by Cramer's rule. Scaled by 2 and shifted by 100, pixel
    // 150 has a way of 50 and turned is 4, so x is 50 * 2 / 4 = 25.
    const Vec2 local{(way.x * m[5] - way.y * m[4]) / turned, (way.y * m[0] - way.x * m[1]) / turned};
    return object.Place().Area().Contains(local);
}

}    // namespace

void ShownList::Add(Ref<Canvas> canvas) {
    if (std::ranges::find(canvases, canvas) == canvases.end()) canvases.push_back(canvas);
}

void ShownList::Forget() { madeAt = 0; }

void ShownList::FitCanvases() {
    // Goes through a copy, because an Add() during Fit() could move the vector's elements.
    for (const auto& canvas : std::vector(canvases))
        if (canvas && canvas->IsRunning()) canvas->Fit();
}

void ShownList::Draw(Painter& painter) {
    refresh();
    const auto matrices = canvasMatrices();
    const CanvasGroup* group = nullptr;
    float alpha = 1;

    const auto cameras = ModelList::CamerasInOrder();
    const auto* main = Camera::Main().Get();
    auto camera = cameras.begin();
    // Goes on from the camera where it stopped, so each one has its turn once. With cameras of
    // order 0 and 5 and canvases of 0 and 10, the first comes before canvas 0 and the second
    // before canvas 10. At equal order the models lie beneath the canvas.
    const auto drawModels = [&](int order) {
        for (; camera != cameras.end() && (*camera)->Order <= order; ++camera)
            if (!(*camera)->Target) DrawModels(painter, **camera, *camera == main);
    };
    int canvas = NONE;
    for (const Step& step : steps) {
        if (std::exchange(canvas, step.scope.canvas) != step.scope.canvas) drawModels(shown[std::size_t(step.scope.canvas)]->Order());
        const Matrix& toScreen = matrices[std::size_t(step.scope.canvas)];
        if (std::exchange(group, step.scope.group) != step.scope.group) alpha = group ? group->TotalAlpha() : 1;
        const auto draw = [&](Color color) {
            // A graphic that throws is logged and the loop goes on, so masks and clips that were
            // begun are still ended.
            try {
                step.graphic->Draw(painter, toScreen * step.object->Place().World(), color);
            } catch (...) {
                LogError(step.graphic, "Draw");
            }
        };
        const auto drawFaded = [&] {
            Color color = step.graphic->GetColor() * step.graphic->Tint();
            color.a *= alpha;
            if (color.a > 0) draw(color);
        };
        switch (step.kind) {
            case Step::DRAW: drawFaded(); break;
            case Step::SHAPE:
                if (step.mask->IsVisible()) drawFaded();
                // The shape is drawn a second time, into the mask, with draw and not drawFaded: it
                // has to cut even when it is invisible or faded out.
                painter.BeginMask(false);
                draw({});
                painter.EndMask();
                break;
            case Step::BEGIN_CLIP: painter.PushClip(boundsOf(*step.object, toScreen)); break;
            case Step::END_CLIP: painter.PopClip(); break;
            case Step::END_SHAPE: painter.PopMask(); break;
        }
    }
    // Cameras above the last canvas, or all that are left if no canvas has a step.
    drawModels(std::numeric_limits<int>::max());
}

Ref<Object> ShownList::ObjectAt(Vec2 pixels) {
    refresh();
    const auto matrices = canvasMatrices();
    for (const Step& step : std::views::reverse(steps)) {
        if (!step.graphic || !step.scope.touchable || !step.graphic->CatchesTouches()) continue;
        const Matrix& toScreen = matrices[std::size_t(step.scope.canvas)];
        if (!covers(*step.object, toScreen, pixels) || (step.scope.group && !step.scope.group->AllBlockTouches())) continue;
        // Climbs from the innermost area outwards. NONE is reached only if every area on the way
        // covers the pixel; a miss stops earlier, and the search goes on with what lies beneath.
        int area = step.scope.area;
        while (area != NONE && covers(*areas[std::size_t(area)].object, toScreen, pixels)) area = areas[std::size_t(area)].outer;
        if (area == NONE) return step.object;
    }
    return {};
}

namespace {

[[maybe_unused]] const bool drawn = (Screen::AddDrawer(0, ShownList::Draw), true);

}    // namespace

}    // namespace engine
