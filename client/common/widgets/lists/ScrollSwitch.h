// Gives a drag to one of two lists that lie within each other, by the direction in which it begins.
#pragma once

#include "client/Client.h"
#include "engine/ui/Pointer.h"

#include <map>

namespace engine {
class ScrollView;
}

class ScrollSwitch : public Component, public BeginDragHandler, public DragHandler, public EndDragHandler {
    COMPONENT(ScrollSwitch, Component)

    Ref<ScrollView> _scrollRectVertical, _scrollRectHorizontal;

    std::map<int, Ref<ScrollView>> _chosen;        // by each finger

public:
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
};
