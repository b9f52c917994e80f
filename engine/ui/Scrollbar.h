#pragma once

#include "engine/ui/Slider.h"

namespace engine {

// Where in a longer whole one is, and how much of it can be seen. Its handle moves in the rectangle above it.
class Scrollbar : public Control, public DragHandler {
    COMPONENT(Scrollbar, Control)

    float _value = 0, _size = 0.2f;
    SlideDirection _direction = SlideDirection::RIGHT;
    Ref<Object> _handle;

public:
    WidgetEvent<float> Changed;

    float Value() const { return _value; }         // 0 to 1
    void SetValue(float value);
    float Size() const { return _size; }           // of the handle, 0 to 1
    void SetSize(float size);
    Ref<Object> Handle() const { return _handle; }
    void SetHandle(Ref<Object> handle, SlideDirection direction);

    void OnPointerDown(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;

protected:
    void OnEnabled() override;

private:
    void show();

    float _grip = 0;                               // from the handle's first edge to where it was taken, as a part of the way
};

}    // namespace engine
