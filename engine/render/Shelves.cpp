/*
 * Splits a large area into shelves across its full width and each shelf into spans, listing just
 * the free ones. Take cuts a piece from the shelf whose height fits best, and Free gives it back
 * and joins it with free neighbours. That joining makes used shelves empty again, so that Take can
 * cut them to a new height.
 */
#include "engine/render/Shelves.h"

#include <algorithm>

namespace engine {

Shelves::Shelves(int width, int height) : _width(width), _shelves{{0, height, {{0, width}}}} {}

std::optional<Area> Shelves::Take(int width, int height) {
    const int wanted = (height + 7) / 8 * 8;
    Shelf* best = nullptr;
    // For a height of 13, wanted is 16 and an empty shelf costs 8: a started shelf of 20 costs 7
    // and wins, one of 24 costs 11 and loses.
    const auto cost =
        [&](const Shelf& shelf) {    // an empty shelf is cut to size, so it's the last resort, not the worst fit
            return isEmpty(shelf) ? wanted / 2 : shelf.height - height;
        };
    for (Shelf& shelf : _shelves) {
        if (shelf.height < height || std::ranges::none_of(shelf.free, [&](Span span) { return span.width >= width; }))
            continue;
        if (!best || cost(shelf) < cost(*best)) best = &shelf;
    }
    if (!best) return {};

    if (isEmpty(*best) && best->height > wanted) {
        const Shelf rest{best->y + wanted, best->height - wanted, {{0, _width}}};
        best->height = wanted;
        // The insertion may move the shelves in memory, so best is found anew from the iterator it
        // returns.
        best = &*_shelves.insert(_shelves.begin() + (best - _shelves.data()) + 1, rest) - 1;
    }
    const auto span = std::ranges::find_if(best->free, [&](Span each) { return each.width >= width; });
    const Area area{span->x, best->y, width, height};
    span->x += width;
    span->width -= width;
    if (span->width == 0) best->free.erase(span);
    return area;
}

void Shelves::Free(Area area) {
    const auto shelf = std::ranges::find(_shelves, area.y, &Shelf::y);
    auto next = std::ranges::find_if(shelf->free, [&](Span span) { return span.x > area.x; });
    next = shelf->free.insert(next, {area.x, area.width});
    const auto join = [&](auto left) {
        if (left->x + left->width != (left + 1)->x) return;
        left->width += (left + 1)->width;
        shelf->free.erase(left + 1);
    };
    // The right neighbour comes first, as joining it leaves next valid: {10, 20} between {0, 10}
    // and {30, 70} becomes {10, 90}, then {0, 100}.
    if (next + 1 != shelf->free.end()) join(next);
    if (next != shelf->free.begin()) join(next - 1);

    const auto joinShelves = [&](auto lower) {
        if (!isEmpty(*lower) || !isEmpty(*(lower + 1))) return;
        lower->height += (lower + 1)->height;
        _shelves.erase(lower + 1);
    };
    if (shelf + 1 != _shelves.end()) joinShelves(shelf);
    if (shelf != _shelves.begin()) joinShelves(shelf - 1);
}

}    // namespace engine
