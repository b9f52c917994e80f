/*
 * Lays children out in cells of one size. Wants and Arrange both get columns and rows from count,
 * which uses a fixed number if there is one and otherwise what fits into the room along the main
 * axis. Each works on one axis per call.
 */
#include "engine/ui/GridGroup.h"

#include "engine/object/Stored.h"

namespace engine {

STORED(GridGroup, _cell, _spacing, _axis, _columns, _rows)

GridGroup::Count GridGroup::count(int cells, Vec2 room) const {
    constexpr float ROUNDING = 0.001f, MOST = 1 << 20;
    const auto fitting = [](float space, float cell, float spacing) {
        // The last cell needs no spacing after it, so the room is taken as one spacing longer: 320
        // with cells of 100 and spacing 10 gives 330 / 110 = 3. ROUNDING saves a cell that misses
        // by a hair, and the limits keep the result from 1 to MOST, within an int.
        return cell + spacing > 0 ? int(std::fmin(std::fmax((space + spacing + ROUNDING) / (cell + spacing), 1.f), MOST)) : 1;
    };
    // Rounds up: 7 cells at 3 each need 3 lines.
    const auto lines = [&](int each) { return (cells + each - 1) / each; };
    int columns = _columns, rows = _rows;
    if (columns <= 0 && rows <= 0) {
        if (_axis == Axis::X) columns = fitting(room.x, _cell.x, _spacing.x);
        else rows = fitting(room.y, _cell.y, _spacing.y);
    }
    // Columns win if both numbers are set.
    if (columns > 0) return {columns, lines(columns)};
    return {lines(rows), rows};
}

Wanted GridGroup::Wants(Axis axis) const {
    const int cells = int(children().size());
    const auto length = [&](int lines) {
        const auto [cell, spacing] = axis == Axis::X ? std::pair(_cell.x, _spacing.x) : std::pair(_cell.y, _spacing.y);
        return padding(axis) + (lines > 0 ? float(lines) * (cell + spacing) - spacing : 0);
    };
    const bool fixed = _columns > 0 || _rows > 0;
    // The main axis can do with one line but would like a roughly square grid: 7 cells ask for 3.
    if (!fixed && axis == _axis) return {length(1), length(int(std::ceil(std::sqrt(float(cells)))))};
    const auto [columns, rows] = count(cells, {room(Axis::X), room(Axis::Y)});
    const float all = length(axis == Axis::X ? columns : rows);
    return {all, all};
}

void GridGroup::Arrange(Axis axis) {
    const auto cells = children();
    const auto [columns, rows] = count(int(cells.size()), {room(Axis::X), room(Axis::Y)});
    const auto [cell, spacing] = axis == Axis::X ? std::pair(_cell.x, _spacing.x) : std::pair(_cell.y, _spacing.y);
    // No more lines than cells, so two cells in a row of five columns are aligned as a block of
    // two.
    const int lines = std::min(axis == Axis::X ? columns : rows, int(cells.size()));
    const float first = start(axis, float(lines) * (cell + spacing) - spacing);
    for (int i = 0; i < int(cells.size()); ++i) {
        // With 3 to a line, cell 5 goes to column 2, row 1 along X, and to column 1, row 2 along
        // Y.
        const int column = _axis == Axis::X ? i % columns : i / rows, row = _axis == Axis::X ? i / columns : i % rows;
        place(*cells[std::size_t(i)], axis, first + float(axis == Axis::X ? column : row) * (cell + spacing), cell);
    }
}

}    // namespace engine
