#pragma once

#include "engine/ui/LayoutGroup.h"

namespace engine {

// Which length a group gives its children: the one they have, the one they want, or all of them together the whole room.
ENUM(ChildSize, OWN, WANTED, STRETCHED)

// Children in one row or one column.
class LineGroup : public LayoutGroup {
    COMPONENT(LineGroup, LayoutGroup)

    float _spacing = 0;
    ChildSize _childWidth = ChildSize::OWN, _childHeight = ChildSize::OWN;
    bool _reversed = false;

public:
    float Spacing() const { return _spacing; }
    void SetSpacing(float units) { set(_spacing, units); }
    ChildSize ChildWidth() const { return _childWidth; }
    ChildSize ChildHeight() const { return _childHeight; }
    void SetChildSize(ChildSize width, ChildSize height);
    bool IsReversed() const { return _reversed; }
    void SetReversed(bool on) { set(_reversed, on); }

    Wanted Wants(Axis axis) const override;
    void Arrange(Axis axis) override;

protected:
    virtual Axis direction() const = 0;

private:
    ChildSize childSize(Axis axis) const { return axis == Axis::X ? _childWidth : _childHeight; }
    Wanted wanted(const Object& child, Axis axis) const;
};

class HorizontalGroup : public LineGroup {
    COMPONENT(HorizontalGroup, LineGroup)

protected:
    Axis direction() const override { return Axis::X; }
};

class VerticalGroup : public LineGroup {
    COMPONENT(VerticalGroup, LineGroup)

protected:
    Axis direction() const override { return Axis::Y; }
};

}    // namespace engine
