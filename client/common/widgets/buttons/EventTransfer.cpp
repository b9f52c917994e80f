/*
 * Hands pointer events on through TransEvent(), which each method calls with its own handler
 * interface. Targets are checked afresh at every event, so one that is inactive at that moment
 * misses it. An object whose first such handler is this component must not be a target, or it
 * would call itself without end.
 */
#include "client/common/widgets/buttons/EventTransfer.h"

namespace UI {

STORED(EventTransfer, _ObjTargets)

void EventTransfer::OnCreated() {
    if (_ObjTargets.empty()) Log("[UI.EventTransfer] _ObjTargets is empty");
}

void EventTransfer::OnPointerDown(const PointerEvent& event) {
    TransEvent<PointerDownHandler>([&](auto& target) { target.OnPointerDown(event); });
}
void EventTransfer::OnPointerUp(const PointerEvent& event) {
    TransEvent<PointerUpHandler>([&](auto& target) { target.OnPointerUp(event); });
}
void EventTransfer::OnBeginDrag(const PointerEvent& event) {
    TransEvent<BeginDragHandler>([&](auto& target) { target.OnBeginDrag(event); });
}
void EventTransfer::OnDrag(const PointerEvent& event) {
    TransEvent<DragHandler>([&](auto& target) { target.OnDrag(event); });
}
void EventTransfer::OnEndDrag(const PointerEvent& event) {
    TransEvent<EndDragHandler>([&](auto& target) { target.OnEndDrag(event); });
}

}    // namespace UI
