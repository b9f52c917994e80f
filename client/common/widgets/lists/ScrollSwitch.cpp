/*
 * Chooses a list when a drag begins and sends the rest of that finger's drag to it, even if the
 * direction changes later.
 */
#include "client/common/widgets/lists/ScrollSwitch.h"

#include "engine/ui/ScrollView.h"

STORED(ScrollSwitch, _scrollRectVertical, _scrollRectHorizontal)

void ScrollSwitch::OnBeginDrag(const PointerEvent& event) {
    const Vec2 way = event.position - event.pressPosition;
    // An exact diagonal goes to the vertical list.
    const auto list = _chosen[event.pointer] = std::abs(way.x) > std::abs(way.y) ? _scrollRectHorizontal : _scrollRectVertical;
    if (list) list->OnBeginDrag(event);
}

void ScrollSwitch::OnDrag(const PointerEvent& event) {
    if (const auto list = _chosen[event.pointer]) list->OnDrag(event);
}

void ScrollSwitch::OnEndDrag(const PointerEvent& event) {
    // Forgets the choice, so the finger's next drag starts without one.
    if (const auto list = std::exchange(_chosen[event.pointer], nullptr)) list->OnEndDrag(event);
}
