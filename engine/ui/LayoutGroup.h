#pragma once

#include "engine/text/TextLayout.h"
#include "engine/ui/Layout.h"

namespace engine {

struct Padding {
    float left = 0, right = 0, top = 0, bottom = 0;

    bool operator==(const Padding&) const = default;
};
void Read(Padding& padding, const Data& data, Object& top);    // "8" on all sides, "8 0" left and right, then top and bottom, or all four

// Lays out the active children of its object, in their order.
class LayoutGroup : public LayoutController, public LayoutSource {
    COMPONENT(LayoutGroup, LayoutController)

    Padding _padding;
    Alignment _align = Alignment::UPPER_LEFT;

public:
    const Padding& GetPadding() const { return _padding; }
    void SetPadding(Padding padding) { set(_padding, padding); }
    Alignment Align() const { return _align; }
    void SetAlign(Alignment alignment) { set(_align, alignment); }    // of all children together, where room is left

protected:
    void OnRectChanged() override;

    std::vector<Object*> children() const;         // that take part
    float padding(Axis axis) const;                // both sides
    // The first side of a length within the rectangle, from the left or the top.
    float start(Axis axis, float length) const;
    // A side of a child, from the left or the top of the rectangle, and its length if the group decides that.
    void place(Object& child, Axis axis, float start, std::optional<float> length) const;

    template <class T> void set(T& field, T value) {
        if (field == value) return;
        field = std::move(value);
        MarkLayout();
    }
};

}    // namespace engine
