/*
 * Keeps a value and a handle size within 0 to 1 and lays the handle over the matching stretch of
 * the way. Presses and drags are turned back into a value and go through SetValue, so that Changed
 * is called only when the value differs.
 */
#include "engine/ui/Scrollbar.h"

namespace engine {

STORED(Scrollbar, _value, _size, _direction, _handle, Changed)

void Scrollbar::SetValue(float value) {
    value = std::clamp(std::isnan(value) ? 0 : value, 0.f, 1.f);
    if (std::exchange(_value, value) == value) return;
    show();
    Changed.Call(this, value);
}

void Scrollbar::SetSize(float size) {
    size = std::clamp(std::isnan(size) ? 1 : size, 0.f, 1.f);
    if (std::exchange(_size, size) != size) show();
}

void Scrollbar::SetHandle(Ref<Object> handle, SlideDirection direction) {
    _handle = handle;
    _direction = direction;
    show();
}

void Scrollbar::show() {
    // The value counts along what the handle leaves free: 0.5 at size 0.2 spans 0.4 to 0.6.
    const float from = _value * (1 - _size);
    if (_handle) SpanWay(*_handle, _direction, from, from + _size);
}

void Scrollbar::OnEnabled() {
    Control::OnEnabled();
    show();
}

void Scrollbar::OnPointerDown(const PointerEvent& event) {
    Control::OnPointerDown(event);
    if (!_handle || !IsUsable()) return;
    const float from = _value * (1 - _size), at = ShareOfWay(*_handle->Parent(), _direction, event.position);
    const bool onHandle = at >= from && at <= from + _size;
    // Taken by its middle, the handle is centred on the finger by the OnDrag below, as far as the
    // ends let it.
    _grip = onHandle ? at - from : _size / 2;
    if (!onHandle) OnDrag(event);
}

void Scrollbar::OnDrag(const PointerEvent& event) {
    if (!_handle || !IsUsable() || _size >= 1) return;
    SetValue((ShareOfWay(*_handle->Parent(), _direction, event.position) - _grip) / (1 - _size));
}

}    // namespace engine
