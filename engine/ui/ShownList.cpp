#include "engine/ui/ShownList.h"

#include "engine/object/World.h"
#include "engine/render/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Mask.h"

#include <ranges>

namespace engine {

namespace {

constexpr int NONE = -1;

struct Step {
    enum Kind : std::uint8_t { DRAW, BEGIN_CLIP, END_CLIP, SHAPE, END_SHAPE };

    Kind kind;
    bool touchable;
    int canvas, area;              // where they stand in the lists below
    Object* object;
    Graphic* graphic;
    const CanvasGroup* group;
    const Mask* mask;
};

struct Area { const Object* object; int outer; };    // touches outside of it don't reach what stands in it

// Pointers stay good until World::Changes() is another number.
std::vector<Step> steps;
std::vector<Area> areas;
std::vector<const Canvas*> shown;
std::uint32_t madeAt = 0;

std::vector<Ref<Canvas>> canvases;

// From the top of the world down to the canvas.
std::vector<int> pathOf(const Canvas& canvas) {
    std::vector<int> path;
    for (const Object* object = canvas.Owner().Get(); object; object = object->Parent().Get()) path.push_back(object->SiblingIndex());
    std::ranges::reverse(path);
    return path;
}

class Walk {
public:
    void Show(const Canvas& canvas, const Canvas& outermost) {
        shown.push_back(&outermost);
        const auto parent = canvas.Owner()->Parent();
        visit(*canvas.Owner(), {int(shown.size()) - 1, NONE, true, Enclosing().Group(parent.Get())}, &canvas);
    }

private:
    struct Scope { int canvas, area; bool touchable; const CanvasGroup* group; };

    void visit(Object& object, Scope scope, const Canvas* ofWalk = nullptr) {
        if (!object.IsActive()) return;
        const Mask* mask = nullptr;
        bool clips = false;
        for (const auto& component : object.Components()) {
            const Class& type = component->GetClass();
            if (type.Is(Canvas::CLASS) && component.get() != ofWalk) {
                const auto& canvas = static_cast<const Canvas&>(*component);
                if (!canvas.IsRunning() || canvas.HasOwnOrder()) return;
            }
            else if (type.Is(TouchReception::CLASS)) scope.touchable = component->IsRunning();
            else if (!component->IsRunning()) continue;
            else if (type.Is(CanvasGroup::CLASS)) scope.group = static_cast<const CanvasGroup*>(component.get());
            else if (type.Is(Mask::CLASS)) mask = static_cast<const Mask*>(component.get());
            else if (type.Is(RectMask::CLASS)) clips = true;
        }

        const auto add = [&](Step::Kind kind, Graphic* graphic = nullptr) {
            steps.push_back({kind, scope.touchable, scope.canvas, scope.area, &object, graphic, scope.group, mask});
        };
        bool hasShape = false;
        for (const auto& component : object.Components()) {
            if (!component->IsRunning() || !component->GetClass().Is(Graphic::CLASS)) continue;
            const bool isShape = mask && !std::exchange(hasShape, bool(mask));
            add(isShape ? Step::SHAPE : Step::DRAW, static_cast<Graphic*>(component.get()));
        }
        if (clips) add(Step::BEGIN_CLIP);
        Scope inside = scope;
        if (clips || hasShape) {
            areas.push_back({&object, scope.area});
            inside.area = int(areas.size()) - 1;
        }
        object.EachChild([&](Object& child) { visit(child, inside); });
        if (clips) add(Step::END_CLIP);
        if (hasShape) add(Step::END_SHAPE);
    }
};

void refresh() {
    if (madeAt == World::Changes()) return;
    steps.clear();
    areas.clear();
    shown.clear();

    struct Entry { int order; std::vector<int> path; const Canvas* canvas; const Canvas* outermost; };
    std::vector<Entry> entries;
    std::erase_if(canvases, [](auto& canvas) { return !canvas; });
    for (const auto& canvas : canvases) {
        if (!canvas->IsRunning()) continue;
        bool visible = true;
        const Canvas* outermost = canvas.Get();
        for (auto above = canvas->Owner()->Parent(); above; above = above->Parent()) {
            const auto outer = above->Get<Canvas>();
            if (!outer) continue;
            outermost = outer.Get();
            visible &= outer->IsRunning();
        }
        if (visible && (outermost == canvas.Get() || canvas->HasOwnOrder()))
            entries.push_back({canvas->Order(), pathOf(*canvas), canvas.Get(), outermost});
    }
    std::ranges::sort(entries, {}, [](const Entry& entry) { return std::tie(entry.order, entry.path); });
    for (const Entry& entry : entries) Walk().Show(*entry.canvas, *entry.outermost);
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
    for (const Vec3& corner : corners) {
        const Vec2 point = toScreen * corner;
        box = {{std::min(box.min.x, point.x), std::min(box.min.y, point.y)}, {std::max(box.max.x, point.x), std::max(box.max.y, point.y)}};
    }
    return box;
}

bool covers(const Object& object, const Matrix& toScreen, Vec2 pixels) {
    const auto m = (toScreen * object.Place().World()).m;
    const float turned = m[0] * m[5] - m[1] * m[4];
    if (!(std::abs(turned) > 1e-9f)) return false;    // scaled to nothing
    const Vec2 way = pixels - Vec2{m[12], m[13]};
    const Vec2 local{(way.x * m[5] - way.y * m[4]) / turned, (way.y * m[0] - way.x * m[1]) / turned};
    return object.Place().Area().Contains(local);
}

}    // namespace

void ShownList::Add(Ref<Canvas> canvas) {
    if (std::ranges::find(canvases, canvas) == canvases.end()) canvases.push_back(canvas);
}

void ShownList::Forget() { madeAt = 0; }

void ShownList::FitCanvases() {
    for (const auto& canvas : std::vector(canvases))
        if (canvas && canvas->IsRunning()) canvas->Fit();
}

void ShownList::Draw(Painter& painter) {
    refresh();
    const auto matrices = canvasMatrices();
    const CanvasGroup* group = nullptr;
    float alpha = 1;
    for (const Step& step : steps) {
        const Matrix& toScreen = matrices[std::size_t(step.canvas)];
        if (std::exchange(group, step.group) != step.group) alpha = group ? group->TotalAlpha() : 1;
        const auto draw = [&](Color color) {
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
                painter.BeginMask(false);
                draw({});
                painter.EndMask();
                break;
            case Step::BEGIN_CLIP: painter.PushClip(boundsOf(*step.object, toScreen)); break;
            case Step::END_CLIP: painter.PopClip(); break;
            case Step::END_SHAPE: painter.PopMask(); break;
        }
    }
}

Ref<Object> ShownList::ObjectAt(Vec2 pixels) {
    refresh();
    const auto matrices = canvasMatrices();
    for (const Step& step : std::views::reverse(steps)) {
        if (!step.graphic || !step.touchable || !step.graphic->CatchesTouches()) continue;
        const Matrix& toScreen = matrices[std::size_t(step.canvas)];
        if (!covers(*step.object, toScreen, pixels) || (step.group && !step.group->AllBlockTouches())) continue;
        int area = step.area;
        while (area != NONE && covers(*areas[std::size_t(area)].object, toScreen, pixels)) area = areas[std::size_t(area)].outer;
        if (area == NONE) return step.object;
    }
    return {};
}

namespace {

[[maybe_unused]] const bool drawn = (Screen::AddDrawer(0, ShownList::Draw), true);

}    // namespace

}    // namespace engine
