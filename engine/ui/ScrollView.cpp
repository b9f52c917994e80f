/*
 * Scrolls by changing the content's anchored position, for fingers, the wheel, gliding and bars
 * alike. boxes() measures view and content in the viewport's space, and overshoot() turns that
 * into the way back when the content leaves a gap. Events move the content at once; OnLateUpdate()
 * then learns the velocity from how far it really went, and glide() uses it up after the release.
 * In each frame the bars are read before the content glides and written after it, with _barsAt
 * telling a foreign change from the view's own.
 */
#include "engine/ui/ScrollView.h"

#include "engine/anim/Smooth.h"
#include "engine/object/World.h"
#include "engine/render/Screen.h"
#include "engine/ui/Canvas.h"

namespace engine {

STORED(ScrollView, _content, _viewport, _horizontal, _vertical, _inertia, _limit, _elasticity, _slowing, _wheelStep,
       _horizontalBar, _verticalBar, Moved)

namespace {

constexpr float ROUNDING = 1e-3f;                  // units
constexpr float SLOWEST = 1;                       // units a second; below it stands still
constexpr float SEEN = 200;                        // units a second; who touches something slower means it
constexpr float FOLLOWING = 10;                    // how fast the velocity follows the finger's, a second
constexpr float PULL = 0.55f;                      // how hard it is to pull the content over its end

float pulled(float way, float length) {
    // Approaches length but never reaches it, and keeps the sign of way: 200 over the end of a
    // view of 110 gives 200 * 0.55 / 110 = 1, so half of the length, 55.
    return length > 0 ? std::copysign((1 - 1 / (std::abs(way) * PULL / length + 1)) * length, way) : 0;
}

}    // namespace

Ref<Object> ScrollView::Viewport() const { return _viewport ? _viewport : Owner(); }

void ScrollView::SetBars(Ref<Scrollbar> horizontal, Ref<Scrollbar> vertical) {
    _horizontalBar = horizontal;
    _verticalBar = vertical;
    // Negative means not shown yet: followBar() ignores a new bar until showBar() has written to
    // it.
    _barsAt = {-1, -1};
}

// ---- Where things are ----------------------------------------------------------------------------------------------

// Content that is smaller than the viewport counts as large as that, and grows away from its pivot.
ScrollView::Boxes ScrollView::boxes() const {
    const auto viewport = Viewport();
    const Box view = viewport->Place().Area();
    if (!_content) return {view, view};
    const Placement& place = _content->Place();
    const auto parent = _content->Parent();
    const Matrix toView = parent == viewport ? Matrix() : viewport->Place().World().Inverse() * parent->Place().World();
    const Vec2 scale = place.Scale(), at = place.Position();
    const Vec2 a = toView * Vec3(at + place.Area().min * scale), b = toView * Vec3(at + place.Area().max * scale);
    // A negative scale can swap the corners, so they are sorted again.
    const Box content{{std::min(a.x, b.x), std::min(a.y, b.y)}, {std::max(a.x, b.x), std::max(a.y, b.y)}};
    const Vec2 lacks = view.Size() - content.Size(), grown{std::max(lacks.x, 0.f), std::max(lacks.y, 0.f)};
    // With pivot.y at 1, content that lacks 50 in height gains it all at the bottom and so stays
    // at the top.
    return {view, {content.min - grown * place.Pivot(), content.max + grown * (Vec2{1, 1} - place.Pivot())}};
}

// Negative where the content is smaller than the viewport, as it isn't enlarged here like in
// boxes().
Vec2 ScrollView::Hidden() const {
    if (!_content) return {};
    const Vec2 scale = _content->Place().Scale();
    return _content->Place().Size() * scale - Viewport()->Place().Size();
}

Vec2 ScrollView::overshoot(Vec2 moved) const {
    if (_limit == ScrollLimit::NONE) return {};
    const auto [view, content] = boxes();
    const auto back = [](float viewMin, float viewMax, float min, float max) {
        // The result is the way back. In a view from 0 to 100, content from 10 to 210 gives -10,
        // and content from -120 to 80 gives 20.
        return min > viewMin + ROUNDING ? viewMin - min : max < viewMax - ROUNDING ? viewMax - max : 0;
    };
    return {_horizontal ? back(view.min.x, view.max.x, content.min.x + moved.x, content.max.x + moved.x) : 0,
            _vertical ? back(view.min.y, view.max.y, content.min.y + moved.y, content.max.y + moved.y) : 0};
}

Vec2 ScrollView::NormalizedPosition() const {
    const auto [view, content] = boxes();
    const Vec2 hidden = content.Size() - view.Size();
    const auto share = [](float hidden, float before) { return hidden > 0 ? before / hidden : 0; };
    // 0 is left and bottom, 1 is right and top. With nothing hidden it reports left and top.
    return {share(hidden.x, view.min.x - content.min.x), hidden.y > 0 ? share(hidden.y, view.min.y - content.min.y) : 1};
}

void ScrollView::SetNormalizedPosition(Vec2 position) {
    _velocity = {};                                // it stays there
    if (!_content) return;
    const auto [view, content] = boxes();
    // The inverse of NormalizedPosition(): with both minimums at 0 and 100 hidden, position 0.5
    // moves the content by -50. An axis that hides nothing stays where it is.
    const Vec2 hidden = content.Size() - view.Size(), way = view.min - position * hidden - content.min;
    Placement& place = _content->Place();
    place.SetAnchoredPosition(place.AnchoredPosition() + Vec2{hidden.x > 0 ? way.x : 0, hidden.y > 0 ? way.y : 0});
}

// Needs a content; callers check for it. Only axes that may scroll move.
void ScrollView::move(Vec2 way) {
    Placement& place = _content->Place();
    place.SetAnchoredPosition(place.AnchoredPosition() + Vec2{_horizontal ? way.x : 0, _vertical ? way.y : 0});
}

// ---- The finger ----------------------------------------------------------------------------------------------------

bool ScrollView::IsGliding() const { return _isFlung && _velocity.Length() >= SEEN; }

// The press alone stops the glide, but content beyond its end still springs back until the drag
// begins.
void ScrollView::OnPrepareDrag(const PointerEvent&) { _velocity = {}; }

void ScrollView::OnBeginDrag(const PointerEvent& event) {
    if (!IsRunning() || !_content) return;
    _taken = ScreenToLocal(*Viewport(), event.position);
    _start = _content->Place().AnchoredPosition();
    _dragged = true, _isFlung = false;
    _finger = event.pointer;
}

void ScrollView::OnDrag(const PointerEvent& event) {
    if (!_dragged || event.pointer != _finger || !_content) return;
    // Counted from the start of the drag, not from the last event, so that the damping below
    // doesn't add up from one event to the next.
    const Vec2 wanted = _start + ScreenToLocal(*Viewport(), event.position) - _taken;
    Vec2 way = wanted - _content->Place().AnchoredPosition();
    const Vec2 back = overshoot(way), size = Viewport()->Place().Size();
    way += back;
    // way now ends exactly at the limit, and the damped pull is put on top of that. If back is
    // -200 in a view of 110, the content ends 55 beyond the limit.
    if (_limit == ScrollLimit::ELASTIC) way = way - Vec2{pulled(back.x, size.x), pulled(back.y, size.y)};
    move(way);
}

void ScrollView::OnEndDrag(const PointerEvent& event) {
    if (_dragged && event.pointer == _finger) _dragged = false, _isFlung = true;
}

void ScrollView::OnScroll(const PointerEvent& event) {
    if (!_content) return;
    const bool sideways = _horizontal && !_vertical;    // then an ordinary wheel scrolls to the side
    const Vec2 way = sideways && event.scroll.x == 0 ? Vec2{event.scroll.y, 0} : Vec2{-event.scroll.x, -event.scroll.y};
    // The correction is added in full, so even an elastic view stops at its end under the wheel.
    move(way * _wheelStep + overshoot(way * _wheelStep));
}

// ---- Each frame ----------------------------------------------------------------------------------------------------

void ScrollView::OnStart() {
    // Without these two the first frame would take the starting position for a movement and might
    // call Moved.
    if (_content) _last = _content->Place().AnchoredPosition();
    _told = NormalizedPosition();
}

void ScrollView::OnDisabled() {
    // Later OnDrag() calls of the same finger are ignored until another drag begins.
    _dragged = false;
    _velocity = {};
}

void ScrollView::OnLateUpdate() {
    const auto seconds = float(World::RealDelta());
    // The velocity below is divided by seconds, so a frame without time is skipped.
    if (!_content || seconds <= 0) return;
    followBar(_horizontalBar, &Vec2::x);
    followBar(_verticalBar, &Vec2::y);
    if (!_dragged) glide(seconds);

    const Vec2 now = _content->Place().AnchoredPosition();
    // A frame of 0.02 seconds goes a fifth of the way to the measured velocity. The cap at 1 keeps
    // a long frame from going past it.
    if (_dragged && _inertia) _velocity += ((now - _last) / seconds - _velocity) * std::min(seconds * FOLLOWING, 1.f);
    _last = now;
    showBar(_horizontalBar, &Vec2::x);
    showBar(_verticalBar, &Vec2::y);
    const Vec2 position = NormalizedPosition(), hidden = Hidden();
    // In the frame that notices a new screen size the flags keep their values from before, which
    // OnRectChanged() relies on.
    _isReshaped = std::exchange(_screen, Screen::Size()) != Screen::Size();
    if (!_isReshaped && _horizontal && hidden.x > 0) _isAtRight = position.x > 1 - ROUNDING;
    if (!_isReshaped && _vertical && hidden.y > 0) _isAtBottom = position.y < ROUNDING;
    if (std::exchange(_told, position) != position) Moved.Call(this, position);
}

// Who looks at the end of a list still does once the window has another shape.
void ScrollView::OnRectChanged() {
    // During a drag the content belongs to the finger, whose _start a jump wouldn't change.
    if (!_isReshaped || _dragged || !(_isAtRight || _isAtBottom)) return;
    const Vec2 position = NormalizedPosition();
    SetNormalizedPosition({_isAtRight ? 1 : position.x, _isAtBottom ? 0 : position.y});
}

void ScrollView::glide(float seconds) {
    const Vec2 back = overshoot({});
    if (back == Vec2() && _velocity == Vec2()) return;
    const auto step = [&](float Vec2::*axis) {
        float& velocity = _velocity.*axis;
        if (_limit == ScrollLimit::ELASTIC && back.*axis != 0) {
            const float way = Smooth(0, back.*axis, velocity, _elasticity, seconds);
            // The last 0.05 units are taken in one step, so the spring comes to rest exactly at
            // the limit.
            return std::abs(back.*axis - way) < 0.05f ? velocity = 0, back.*axis : way;
        }
        // _slowing is what remains of the velocity after one second, whatever the frame rate: 0.25
        // leaves half after 0.5 seconds.
        velocity = _inertia ? velocity * std::pow(_slowing, seconds) : 0;
        if (std::abs(velocity) < SLOWEST) velocity = 0;
        return velocity * seconds;
    };
    Vec2 way{step(&Vec2::x), step(&Vec2::y)};
    if (_limit == ScrollLimit::CLAMPED) {
        // Cuts the step at the limit and drops the velocity of that axis only; the other one
        // glides on.
        const Vec2 over = overshoot(way);
        way += over;
        if (over.x != 0) _velocity.x = 0;
        if (over.y != 0) _velocity.y = 0;
    }
    move(way);
}

// Somebody has moved the bar since this view did.
void ScrollView::followBar(Ref<Scrollbar> bar, float Vec2::*axis) {
    // A bar that still has the value last shown wasn't moved by anyone else.
    if (!bar || _barsAt.*axis < 0 || bar->Value() == _barsAt.*axis) return;
    Vec2 position = NormalizedPosition();
    position.*axis = bar->Value();
    SetNormalizedPosition(position);
}

void ScrollView::showBar(Ref<Scrollbar> bar, float Vec2::*axis) {
    if (!bar) return;
    const Vec2 hidden = Hidden(), view = Viewport()->Place().Size();
    // A view of 100 with 300 hidden gives a handle of 0.25.
    bar->SetSize(hidden.*axis > 0 ? view.*axis / (view.*axis + hidden.*axis) : 1);
    bar->SetValue(NormalizedPosition().*axis);
    // Read back from the bar, so that whatever it made of the value isn't taken for a foreign move
    // in the next frame.
    _barsAt.*axis = bar->Value();
}

}    // namespace engine
