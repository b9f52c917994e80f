#pragma once

#include "engine/text/Alignment.h"
#include "engine/ui/Layout.h"

namespace engine {

struct Padding {
    float left = 0, right = 0, top = 0, bottom = 0;

    bool operator==(const Padding&) const = default;
};
// "8" on all sides; "8 0" left and right, then top and bottom; or left, right, top and bottom.
void Read(Padding& padding, const Data& data, Object& top);

// Lays out the active children of its object, in their order.
class LayoutGroup : public LayoutController {
    COMPONENT(LayoutGroup, LayoutController)

    Padding _padding;
    Alignment _align = Alignment::UPPER_LEFT;

public:
    const Padding& GetPadding() const { return _padding; }
    void SetPadding(Padding padding) { set(_padding, padding); }
    Alignment Align() const { return _align; }
    void SetAlign(Alignment alignment) { set(_align, alignment); }    // of all children together, where room is left

    virtual Wanted Wants(Axis axis) const = 0;     // with all its children

protected:
    std::vector<Object*> children() const;         // that take part
    float padding(Axis axis) const;                // both sides
    float room(Axis axis) const;                   // between them
    // Lengths are counted from the left or the top of the rectangle.
    float start(Axis axis, float length) const;    // of something that long, as it is aligned
    static void place(Object& child, Axis axis, float start, float length);

    template <class T> void set(T& field, T value) {
        if (field == value) return;
        field = std::move(value);
        MarkLayout();
    }
};

}    // namespace engine
