/*
 * Measures and arranges children in a line. Along direction() their wishes and the spacing add up,
 * across it the largest counts. Arrange() compares those sums with the room and shrinks or grows
 * the children in proportion. Both ask wanted() about each child, so the sums match the lengths
 * handed out.
 */
#include "engine/ui/LineGroup.h"

#include "engine/ui/Part.h"
#include "engine/ui/SizeFitter.h"

namespace engine {

STORED(LineGroup, _spacing, _childWidth, _childHeight, _reversed)
STORED(HorizontalGroup)
STORED(VerticalGroup)

void LineGroup::SetChildSize(ChildSize width, ChildSize height) {
    set(_childWidth, width);
    set(_childHeight, height);
}

Wanted LineGroup::wanted(const Object& child, Axis axis) const {
    const ChildSize size = childSize(axis);
    if (size == ChildSize::OWN) {
        const auto* fitter = RunningPart<SizeFitter>(child);    // it will have that size, but it's laid out later
        const auto fit = fitter ? axis == Axis::X ? fitter->Width() : fitter->Height() : FitSize::NONE;
        const Vec2 own = child.Place().Size();
        const float length = fit == FitSize::NONE ? axis == Axis::X ? own.x : own.y
                             : fit == FitSize::LEAST ? WantedSize(child, axis).least : WantedSize(child, axis).preferred;
        // Least equals preferred and the share is 0, so such a child neither shrinks nor grows.
        return {length, length};
    }
    Wanted wanted = WantedSize(child, axis);
    if (size == ChildSize::STRETCHED) wanted.share = std::max(wanted.share, 1.f);
    return wanted;
}

Wanted LineGroup::Wants(Axis axis) const {
    Wanted all;
    const auto cells = children();
    for (const Object* child : cells) {
        const Wanted one = wanted(*child, axis);
        const auto join = [&](float a, float b) { return axis == direction() ? a + b : std::max(a, b); };
        all = {join(all.least, one.least), join(all.preferred, one.preferred), join(all.share, one.share)};
    }
    // The test for empty keeps the unsigned size() - 1 from wrapping round.
    const float around = padding(axis) + (axis == direction() && !cells.empty() ? _spacing * float(cells.size() - 1) : 0);
    return {all.least + around, all.preferred + around, all.share};
}

void LineGroup::Arrange(Axis axis) {
    auto cells = children();
    if (_reversed) std::ranges::reverse(cells);
    const float space = room(axis);

    if (axis != direction()) {
        for (Object* child : cells) {
            const Wanted one = wanted(*child, axis);
            const float fitting = one.share > 0 ? space : std::min(space, one.preferred);
            // The least length wins over the room, so a child may reach beyond it.
            const float length = childSize(axis) == ChildSize::OWN ? one.preferred : std::max(fitting, one.least);
            place(*child, axis, start(axis, length), length);
        }
        return;
    }

    // What lacks is taken from those that can do with less, what is left goes to those that ask for a share.
    const Wanted all = Wants(axis);
    // Padding and spacing are in both sums and cancel out in gives. Two children of least 20 and
    // preferred 80 in a room of 100, without spacing, lack 60 and can give 120: shrunk is 0.5 and
    // each gets 50.
    const float lacks = all.preferred - padding(axis) - space, gives = all.preferred - all.least;
    const float shrunk = lacks > 0 && gives > 0 ? std::min(lacks / gives, 1.f) : 0;
    // With 40 left and shares of 1 and 3, grown is 10 and the children gain 10 and 30.
    const float grown = lacks < 0 && all.share > 0 ? -lacks / all.share : 0;
    // Grown children fill the room, which leaves nothing for the alignment to shift.
    const float used = grown > 0 ? space : all.preferred - padding(axis) - gives * shrunk;
    float at = start(axis, used);
    for (Object* child : cells) {
        const Wanted one = wanted(*child, axis);
        const float length = one.preferred - (one.preferred - one.least) * shrunk + one.share * grown;
        place(*child, axis, at, length);
        at += length + _spacing;
    }
}

}    // namespace engine
