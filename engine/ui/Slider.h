#pragma once

#include "engine/data/Enum.h"
#include "engine/ui/Control.h"
#include "engine/ui/WidgetEvent.h"

namespace engine {

ENUM(SlideDirection, RIGHT, LEFT, UP, DOWN)

// Which share of the way through a rectangle a pixel of the screen lies, in that direction.
float ShareOfWay(const Object& rectangle, SlideDirection direction, Vec2 pixels);
// Makes a part fill the rectangle above it from one share of the way to another.
void SpanWay(Object& part, SlideDirection direction, float from, float to);

// A value between two limits. Its fill and its handle each move in the rectangle above them.
class Slider : public Control, public DragHandler {
    COMPONENT(Slider, Control)

    float _value = 0, _min = 0, _max = 1;
    bool _whole = false;
    SlideDirection _direction = SlideDirection::RIGHT;
    Ref<Object> _fill, _handle;

public:
    WidgetEvent<float> Changed;                    // by the player or by code, only if it did change

    float Value() const;
    void SetValue(float value);                    // kept as asked, and shown within the limits, also when these move
    float Min() const { return _min; }
    void SetMin(float min);
    float Max() const { return _max; }
    void SetMax(float max);
    bool IsWhole() const { return _whole; }
    void SetWhole(bool on);                        // whole numbers only
    float Share() const;                           // of the way from min to max
    void SetShare(float share);
    void SetParts(Ref<Object> fill, Ref<Object> handle, SlideDirection direction = SlideDirection::RIGHT);

    void OnPointerDown(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;

protected:
    void OnEnabled() override;

private:
    template <class T> void set(T& field, T value);
    void show();

    float _grip = 0;                               // from the value to where the handle was taken, as a share
};

}    // namespace engine
