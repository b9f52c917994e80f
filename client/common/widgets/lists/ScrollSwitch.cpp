#include "client/common/widgets/lists/ScrollSwitch.h"

#include "engine/ui/ScrollView.h"

STORED(ScrollSwitch, _scrollRectVertical, _scrollRectHorizontal)

void ScrollSwitch::OnBeginDrag(const PointerEvent& event) {
    const Vec2 way = event.position - event.pressPosition;
    _isHorizontal = std::abs(way.x) > std::abs(way.y);
    if (chosen()) chosen()->OnBeginDrag(event);
}

void ScrollSwitch::OnDrag(const PointerEvent& event) {
    if (chosen()) chosen()->OnDrag(event);
}

void ScrollSwitch::OnEndDrag(const PointerEvent& event) {
    if (chosen()) chosen()->OnEndDrag(event);
    _isHorizontal = false;
}
