/*
 * Gives layout groups their shared geometry: which children take part, how much room the padding
 * leaves, and where a child goes on one axis. A group works axis by axis, takes an offset from
 * start() and hands it with a length to place(). Both count from the left or top edge, and only
 * place() translates that into anchors and pivot.
 */
#include "engine/ui/LayoutGroup.h"

#include "engine/ui/LayoutElement.h"
#include "engine/ui/Part.h"

namespace engine {

STORED(LayoutGroup, _padding, _align)

void Read(Padding& padding, const Data& data, Object&) {
    if (!std::holds_alternative<std::string>(data.value)) {
        const float all = float(data.Number());
        padding = {all, all, all, all};
        return;
    }
    const std::string& text = std::get<std::string>(data.value);
    // Spaces decide the form, so "8 0" counts as 2 numbers.
    const auto count = std::ranges::count(text, ' ') + 1;
    std::array<float, 4> sides{};
    ReadNumbers(data, sides.data(), std::size_t(count));
    if (count == 1) padding = {sides[0], sides[0], sides[0], sides[0]};
    else if (count == 2) padding = {sides[0], sides[0], sides[1], sides[1]};
    else padding = {sides[0], sides[1], sides[2], sides[3]};
}

std::vector<Object*> LayoutGroup::children() const {
    std::vector<Object*> all;
    Owner()->EachChild([&](Object& child) {
        if (!child.IsActive()) return;
        const auto* element = RunningPart<LayoutElement>(child);
        // A running LayoutElement has the last word, even over a child without a rectangle.
        if (element ? !element->IsIgnored() : child.Place().IsRect() || RunningPart<LayoutController>(child)) all.push_back(&child);
    });
    return all;
}

float LayoutGroup::padding(Axis axis) const {
    return axis == Axis::X ? _padding.left + _padding.right : _padding.top + _padding.bottom;
}

float LayoutGroup::room(Axis axis) const {
    const Vec2 size = Place().Size();
    return (axis == Axis::X ? size.x : size.y) - padding(axis);
}

float LayoutGroup::start(Axis axis, float length) const {
    // Alignments are numbered row by row, three to a row: 5 is column 2, row 1. With part 1, a
    // length of 40 in a room of 100 moves in by 30.
    const int part = axis == Axis::X ? int(_align) % 3 : int(_align) / 3;
    return (axis == Axis::X ? _padding.left : _padding.top) + (room(axis) - length) * float(part) / 2;
}

void LayoutGroup::place(Object& child, Axis axis, float start, float length) {
    Placement& place = child.Place();
    const Vec2 min = place.AnchorMin(), max = place.AnchorMax(), at = place.AnchoredPosition(), pivot = place.Pivot(), size = place.Size();
    if (axis == Axis::X) {
        place.SetAnchors({0, min.y}, {0, max.y});
        place.SetSize({length, size.y});
        place.SetAnchoredPosition({start + length * pivot.x, at.y});
    } else {
        place.SetAnchors({min.x, 1}, {max.x, 1});
        place.SetSize({size.x, length});
        // Positions grow upwards from the top anchor, hence the minus: start 10, length 20 and
        // pivot 0.5 give -20.
        place.SetAnchoredPosition({at.x, -(start + length * (1 - pivot.y))});
    }
}

}    // namespace engine
