/*
 * Places an outermost canvas before its camera so that it fills the view, and converts between
 * pixels, the world and units of rectangles. Fit takes the size from the screen, the viewport and
 * a running scaler, then writes the placement. ToScreen and the two conversions at the end read
 * that placement back, so they agree with the screen once Fit has run. Canvases inside another one
 * leave camera and scale to the outermost.
 */
#include "engine/ui/Canvas.h"

#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/Part.h"
#include "engine/ui/ShownList.h"

namespace engine {

STORED(Canvas, _order, _camera, _distance)
STORED(TouchReception)

void Canvas::OnCreated() { Fit(); }

void Canvas::OnEnabled() {
    ShownList::Add(this);
    Fit();
}

void Canvas::SetOrder(int order) {
    _order = order;
    ShownList::Forget();
}

void Canvas::SetCamera(Ref<Camera> camera) {
    _camera = camera;
    Fit();
}

void Canvas::SetDistance(float distance) {
    _distance = distance;
    Fit();
}

const Canvas* Canvas::around() const {
    const auto above = Owner()->Parent();
    return above ? above->GetAbove<Canvas>().Get() : nullptr;
}

bool Canvas::IsShown() const {
    const Canvas* canvas = this;
    while (canvas && canvas->IsRunning()) canvas = canvas->around();
    // The walk stops at the first canvas that isn't running; none is left only if it passed them
    // all.
    return !canvas;
}

Ref<Camera> Canvas::SeenBy() const {
    const Canvas* outermost = this;
    while (const Canvas* next = outermost->around()) outermost = next;
    // A camera set on an inner canvas has no say here.
    return outermost->_camera ? outermost->_camera : Camera::Main();
}

void Canvas::Fit() {
    if (!IsOutermost()) return;
    const auto view = SeenBy();
    const auto* scaler = RunningPart<CanvasScaler>(*Owner());
    const Vec2 screen = Screen::Size() * (view ? view->Viewport.Size() : Vec2{1, 1});
    const float pixels = scaler ? scaler->PixelsPerUnit(screen) : 1;

    // The distance goes along as z, so that a change of it alone also counts as a new size below.
    const Vec3 size(screen / pixels, _distance);
    const auto parent = Owner()->Parent();
    const std::array<Matrix, 2> around{view ? view->Place().World() : Matrix(), parent ? parent->Place().World() : Matrix()};
    const auto worldAt = [&](Vec2 pixels) { return view ? view->ScreenToWorld({pixels, _distance}) : Vec3(pixels); };
    // World length of one pixel at this distance, measured over the full height. If it is 0.01 and
    // a unit has 1.5 pixels, the scale becomes 0.015.
    const float pixel = (worldAt({0, screen.y}) - worldAt({})).Length() / screen.y;
    const Vec3 scale = Vec3(1, 1, 1) * (pixel * pixels);
    // The scale is compared with the placement itself, so a scale changed from elsewhere is set
    // anew.
    if (size == _fittedSize && around == _fittedTo && scale == Place().Scale()) return;
    _fittedSize = size;
    _fittedTo = around;

    Placement& place = Place();
    place.SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    place.SetPivot({0.5f, 0.5f});
    place.SetSize(size);
    place.SetScale(scale);
    if (view) place.SetRotation(view->Place().Rotation());
    const Vec2 middle = Screen::Size() * (view ? view->Viewport.Center() : Vec2{0.5f, 0.5f});
    place.SetWorldPosition(worldAt(middle));
}

Matrix Canvas::ToScreen() const {
    const auto view = SeenBy();
    if (!view) return {};
    // As seen at the distance of the canvas; long steps keep the rounding small.
    constexpr float STEP = 1000;
    const Matrix& world = Place().World();
    const Vec3 origin = view->WorldToScreen(world * Vec3());
    const auto step = [&](Vec3 to) { return (view->WorldToScreen(world * to) - origin) * (1 / STEP); };
    const Vec3 right = step({STEP, 0}), up = step({0, STEP});
    Matrix screen;
    screen.m = {right.x, right.y, 0, 0, up.x, up.y, 0, 0, 0, 0, 1, 0, origin.x, origin.y, 0, 1};
    // The inverse acts first: from the world to units of the canvas, then from these to pixels.
    return screen * world.Inverse();
}

namespace {

Matrix toScreen(const Object& rectangle) {
    const auto canvas = rectangle.GetAbove<Canvas>();
    return canvas ? canvas->ToScreen() * rectangle.Place().World() : rectangle.Place().World();
}

}    // namespace

Vec2 ScreenToLocal(const Object& rectangle, Vec2 pixels) { return toScreen(rectangle).Inverse() * Vec3(pixels); }
Vec2 LocalToScreen(const Object& rectangle, Vec2 units) { return toScreen(rectangle) * Vec3(units); }

}    // namespace engine
