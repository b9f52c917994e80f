// Passes presses and drags on to other objects, such as a list that lies below a button.
#pragma once

#include "client/Client.h"
#include "engine/ui/Pointer.h"

namespace UI {

class EventTransfer : public Component, public PointerDownHandler, public PointerUpHandler, public BeginDragHandler,
                      public DragHandler, public EndDragHandler {
    COMPONENT(EventTransfer, Component)

    std::vector<Ref<Object>> _ObjTargets;

    void OnCreated() override;

public:
    // Calls the first component of that kind on each active target.
    template <class Handler, class F>
    void TransEvent(F callback) const {
        for (const auto target : std::vector(_ObjTargets))
            if (target && target->IsActive())
                if (const auto handler = target->Get<Handler>()) callback(*handler);
    }

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
};

}    // namespace UI
