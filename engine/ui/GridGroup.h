#pragma once

#include "engine/ui/LayoutGroup.h"

namespace engine {

// Children of one size in rows and columns. With axis X a row is filled before the next begins, with Y a column.
class GridGroup : public LayoutGroup {
    COMPONENT(GridGroup, LayoutGroup)

    Vec2 _cell{100, 100}, _spacing;
    Axis _axis = Axis::X;
    int _columns = 0, _rows = 0;

public:
    Vec2 CellSize() const { return _cell; }
    void SetCellSize(Vec2 size) { set(_cell, size); }
    Vec2 Spacing() const { return _spacing; }
    void SetSpacing(Vec2 units) { set(_spacing, units); }
    Axis StartAxis() const { return _axis; }
    void SetStartAxis(Axis axis) { set(_axis, axis); }
    int Columns() const { return _columns; }
    void SetColumns(int count) { set(_columns, count); }    // 0: as many as fit
    int Rows() const { return _rows; }
    void SetRows(int count) { set(_rows, count); }

    Wanted Wants(Axis axis) const override;
    void Arrange(Axis axis) override;

private:
    struct Count { int columns, rows; };
    Count count(int cells, Vec2 room) const;
};

}    // namespace engine
