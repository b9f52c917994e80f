/*
 * Decides once for each press. OnPointerDown notes the place, and OnUpdate waits _chkTime, then
 * compares the way of the finger with the list's axis and sends OnScroll or OnDrag to
 * notifyTarget. Lifting the finger earlier cancels it.
 */
#include "client/common/widgets/lists/DragScroll.h"

#include "engine/device/Input.h"
#include "engine/ui/ScrollView.h"

#include <numbers>

STORED(DragScroll, scrollRect, notifyTarget)

bool DragScroll::IsScroll(float degrees) const {
    // With 30, the ranges are -30 to 30 and 150 to 210, lower ends included: 150 scrolls, 30
    // drags.
    return (degrees >= -_degScroll && degrees < _degScroll) || (degrees >= 180 - _degScroll && degrees < 180 + _degScroll);
}

void DragScroll::OnPointerDown(const PointerEvent& event) {
    _time = 0;
    _pressPosInit = event.position;
    _isPress = true;
}

void DragScroll::OnUpdate() {
    constexpr float MOVED = 10;                    // pixels
    if (!_isPress || (_time += float(World::Delta())) <= _chkTime) return;
    _isPress = false;
    const Vec2 way = Input::Position() - _pressPosInit;
    const float length = std::hypot(way.x, way.y);
    // A finger that has hardly moved sends nothing for this press. This also keeps the division
    // below from a zero length.
    if (length <= MOVED) return;
    const float along = scrollRect && scrollRect->Vertical() ? way.y : way.x;
    // Rounding may bring the quotient just past 1, where acos gives NaN.
    const float degrees = std::acos(std::clamp(along / length, -1.f, 1.f)) * 180 / std::numbers::pi_v<float>;
    if (IsScroll(degrees)) Send(notifyTarget, &IScrollMessage::OnScroll, Owner());
    else Send(notifyTarget, &IDragMessage::OnDrag, Owner());
}
