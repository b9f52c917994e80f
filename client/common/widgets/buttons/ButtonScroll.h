// Lets a button in a list be tapped while drags that begin on it move the list.
#pragma once

#include "client/Client.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/WidgetEvent.h"

class ButtonAction;

namespace engine {
class Button;
class ScrollView;
}

class ButtonScroll : public Component, public PointerDownHandler, public PointerUpHandler, public PointerExitHandler,
                     public BeginDragHandler, public DragHandler, public EndDragHandler {
    COMPONENT(ButtonScroll, Component)

    Ref<Object> scrollRectObj;             // the list; without one the list around it
    WidgetEvent<> onClick;

public:
    void AddClickEvent(Callback<> callback) { onClick.Add(std::move(callback)); }
    void SetEnable(bool on) { _isEnable = on; }

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;

private:
    void OnStart() override;
    bool isUsable() const;

    Ref<ScrollView> _scrollRect;
    Ref<Button> _button;
    Ref<ButtonAction> _buttonAction;
    bool _isEnable = true, _isPress = false;
    Vec2 _point;                           // of the press, in pixels
};
