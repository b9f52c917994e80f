/*
 * Translates between pixels, shares of a way and a value between two limits. ShareOfWay reads a
 * share from a pixel and SpanWay writes shares into anchors; the scrollbar uses both too. The
 * slider's value, limits and rounding are changed through set(), which moves the parts and then
 * calls Changed if the resulting value differs. Presses and drags end there as well, by way of
 * SetShare.
 */
#include "engine/ui/Slider.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

namespace engine {

STORED(Slider, _value, _min, _max, _whole, _direction, _fill, _handle, Changed)

// ---- Ways ----------------------------------------------------------------------------------------------------------

float ShareOfWay(const Object& rectangle, SlideDirection direction, Vec2 pixels) {
    const Box area = rectangle.Place().Area();
    const Vec2 way = ScreenToLocal(rectangle, pixels) - area.min;
    // Relies on the order of SlideDirection: RIGHT and LEFT come before UP and DOWN.
    const bool horizontal = direction <= SlideDirection::LEFT;
    const float length = horizontal ? area.Size().x : area.Size().y, share = length > 0 ? (horizontal ? way.x : way.y) / length : 0;
    return direction == SlideDirection::LEFT || direction == SlideDirection::DOWN ? 1 - share : share;
}

void SpanWay(Object& part, SlideDirection direction, float from, float to) {
    // Mirrors the span and swaps its ends, so that from stays the smaller: 0 to 0.3 becomes 0.7 to
    // 1.
    if (direction == SlideDirection::LEFT || direction == SlideDirection::DOWN) from = 1 - std::exchange(to, 1 - from);
    Placement& place = part.Place();
    const Vec2 min = place.AnchorMin(), max = place.AnchorMax();
    if (direction <= SlideDirection::LEFT) place.SetAnchors({from, min.y}, {to, max.y});
    else place.SetAnchors({min.x, from}, {max.x, to});
}

// ---- The slider ----------------------------------------------------------------------------------------------------

float Slider::Value() const {
    // If the limits are crossed, the lower one wins; std::clamp would be undefined there.
    const float value = std::max(std::min(_whole ? std::nearbyint(_value) : _value, _max), _min);
    return std::isnan(value) ? _min : value;
}

template <class T>
void Slider::set(T& field, T value) {
    // Compares what Value() gives, not the field: with a maximum of 1, going from 2 to 3 calls
    // nothing, but raising the maximum to 2.5 afterwards does.
    const float before = Value();
    field = value;
    show();
    if (Value() != before) Changed.Call(this, Value());
}

void Slider::SetValue(float value) { set(_value, value); }
void Slider::SetMin(float min) { set(_min, min); }
void Slider::SetMax(float max) { set(_max, max); }
void Slider::SetWhole(bool on) { set(_whole, on); }

float Slider::Share() const { return _max > _min ? (Value() - _min) / (_max - _min) : 0; }
void Slider::SetShare(float share) { SetValue(_min + (_max - _min) * std::clamp(share, 0.f, 1.f)); }

void Slider::SetParts(Ref<Object> fill, Ref<Object> handle, SlideDirection direction) {
    _fill = fill;
    _handle = handle;
    _direction = direction;
    show();
}

void Slider::show() {
    const auto filled = _fill ? _fill->Get<Image>() : nullptr;
    // A filled image keeps its rectangle and shows the share by itself; others are stretched.
    if (filled && filled->Type() == ImageType::FILLED) filled->SetFillAmount(Share());
    else if (_fill) SpanWay(*_fill, _direction, 0, Share());
    if (_handle) SpanWay(*_handle, _direction, Share(), Share());
}

void Slider::OnEnabled() {
    Control::OnEnabled();
    show();
}

// A press on the handle takes it where it is, one beside it makes it jump there.
void Slider::OnPointerDown(const PointerEvent& event) {
    Control::OnPointerDown(event);
    if (!IsUsable()) return;
    const bool onHandle = _handle && _handle->Place().Area().Contains(ScreenToLocal(*_handle, event.position));
    const auto way = _handle ? _handle->Parent() : _fill ? _fill->Parent() : Owner();
    // Taken at 0.55 while the share is 0.5, the grip is 0.05, and a drag to 0.75 gives 0.7.
    // Without it the handle would jump at the first move.
    _grip = onHandle ? ShareOfWay(*way, _direction, event.position) - Share() : 0;
    if (!onHandle) OnDrag(event);
}

void Slider::OnDrag(const PointerEvent& event) {
    const auto way = _handle ? _handle->Parent() : _fill ? _fill->Parent() : Owner();
    if (IsUsable()) SetShare(ShareOfWay(*way, _direction, event.position) - _grip);
}

}    // namespace engine
