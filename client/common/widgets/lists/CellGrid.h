// A long list with few cells, which follow the scrolling: what leaves the view at one end comes back at the other with what is next.
// It stands beside a ScrollView. One that scrolls down is filled row by row, one that scrolls sideways column by column.
//
//     _cards->Show(int(ids.size()), {this, &Screen::fill});    // void fill(Ref<Object> cell, int index)
#pragma once

#include "client/Client.h"
#include "engine/ui/LayoutGroup.h"

// Which lines of a list its cells show.
class LineWindow {
public:
    explicit LineWindow(int all = 0, int held = 0) : _all(all), _held(held) {}

    bool Follow(float passed);             // that many lines have left the view. True: others are shown now
    int First() const { return _first; }
    int End() const { return std::min(_first + _held, _all); }
    int SlotOf(int line) const { return line % _held; }    // the cells that show it

private:
    int _all, _held, _first = 0;
};

class CellGrid : public Component {
    COMPONENT(CellGrid, Component)

public:
    using Fill = Callback<Ref<Object>, int>;

    void Show(int count, Fill fill);       // from the beginning
    void Refill();                         // the same ones, which have changed
    std::vector<std::pair<int, Ref<Object>>> Shown() const;    // the cells by their index

private:
    Ref<Object> _cell;                     // that all are copies of
    int _across = 1, _lines = 10;          // cells in a line; lines of cells
    Vec2 _spacing;
    Padding _padding;

    struct Line { int number = -1; std::vector<Ref<Object>> cells; };

    int _count = 0;
    Fill _fill;
    LineWindow _window;
    std::vector<Line> _held;

    void OnUpdate() override;
    bool isVertical() const;
    float pitch() const;                   // from line to line
    void showLines();
    void showLine(int number);
    void place(Ref<Object> cell, int line, int at) const;
};
