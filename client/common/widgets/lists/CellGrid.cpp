/*
 * Shows a long list with the cells of a few lines, which are used again as the view moves on.
 * Show() gives the content the length of the whole list and goes to its start; from then on
 * OnUpdate() turns the scroll position into lines passed and asks LineWindow::Follow() whether
 * other lines are due. If so, showLines() refills the slots of _held whose number differs, calling
 * _fill for their cells. A line runs across a vertical list and down a horizontal one.
 */
#include "client/common/widgets/lists/CellGrid.h"

#include "engine/ui/ScrollView.h"

#include <cmath>

STORED(CellGrid, _cell, _across, _lines, _spacing, _padding)

// Up to two lines before the view are kept. They are fetched back half a line later than they were given away, so that a list that rests or
// trembles moves no cells.
bool LineWindow::Follow(float passed) {
    int first = _first;
    // With _first at 5, 7.2 lines passed give ceil(7.2) - 2 = 6; it goes back to 5 below 6.5, as
    // floor(6.4) - 1.
    if (passed > float(_first + 2)) first = int(std::ceil(passed)) - 2;
    else if (passed < float(_first) + 0.5f) first = int(std::floor(passed)) - 1;
    // Pulling the list past an end stays within it, and a list shorter than the held lines stays
    // at 0.
    first = std::clamp(first, 0, std::max(0, _all - _held));
    return std::exchange(_first, first) != first;
}

bool CellGrid::isVertical() const { return Owner()->Get<ScrollView>()->Vertical(); }

float CellGrid::pitch() const {
    const Vec2 all = _cell->Place().Size() + _spacing;
    return isVertical() ? all.y : all.x;
}

void CellGrid::Show(int count, Fill fill) {
    _cell->SetActive(false);
    _count = count;
    _fill = std::move(fill);
    // Rounded up: 10 cells at 3 a line take 4 lines.
    const int lines = (count + _across - 1) / _across;
    _window = LineWindow(lines, _lines);
    _held.resize(std::size_t(_lines));

    const auto scroll = Owner()->Get<ScrollView>();
    const bool isDown = scroll->Vertical();
    const float space = isDown ? _spacing.y : _spacing.x, ends = isDown ? _padding.top + _padding.bottom : _padding.left + _padding.right;
    // 4 lines of pitch 110 with a space of 10 take 430, as no space follows the last one; an empty
    // list keeps just its padding.
    const float length = ends + std::max(0.f, float(lines) * pitch() - space);
    auto& content = scroll->Content()->Place();
    scroll->StopMovement();
    if (isDown) content.SetHeight(length), content.SetAnchoredPosition({content.AnchoredPosition().x, 0});
    else content.SetWidth(length), content.SetAnchoredPosition({0, content.AnchoredPosition().y});

    for (auto& line : _held) {
        // No line has this number, so showLines() fills the slots anew even where the same line
        // stood there before.
        line.number = -1;
        for (const auto cell : line.cells) cell->SetActive(false);
    }
    showLines();
}

void CellGrid::Refill() {
    for (auto [index, cell] : Shown()) _fill(cell, index);
}

void CellGrid::OnUpdate() {
    if (_held.empty()) return;
    const Vec2 moved = Owner()->Get<ScrollView>()->Content()->Place().AnchoredPosition();
    // The content moves up or to the left as the list is scrolled, hence the sign for a horizontal
    // one.
    if (_window.Follow((isVertical() ? moved.y : -moved.x) / pitch())) showLines();
}

void CellGrid::showLines() {
    for (int line = _window.First(); line < _window.End(); ++line)
        if (_held[std::size_t(_window.SlotOf(line))].number != line) showLine(line);
}

void CellGrid::showLine(int number) {
    auto& line = _held[std::size_t(_window.SlotOf(number))];
    line.number = number;
    while (line.cells.size() < std::size_t(_across)) line.cells.push_back(Spawn(*_cell, Owner()->Get<ScrollView>()->Content()));
    for (int at = 0; at < _across; ++at) {
        const auto cell = line.cells[std::size_t(at)];
        const int index = number * _across + at;
        cell->SetActive(index < _count);
        if (index >= _count) continue;
        cell->SetName(_cell->Name() + std::to_string(index));
        place(cell, number, at);
        _fill(cell, index);
    }
}

void CellGrid::place(Ref<Object> cell, int line, int at) const {
    auto& rect = cell->Place();
    // Read before the anchors change, as the size of a stretched cell would change with them.
    const Vec2 size = rect.Size(), step = size + _spacing, pivot = rect.Pivot();
    const bool isDown = isVertical();
    const float x = _padding.left + step.x * float(isDown ? at : line), y = _padding.top + step.y * float(isDown ? line : at);
    rect.SetAnchors({0, 1}, {0, 1});
    rect.SetSize(size);
    // It is the pivot that is placed, and down is negative. With padding 20, size 100, spacing 10
    // and pivot 0.5, the third column begins at 240 and its pivot is at 290.
    rect.SetAnchoredPosition({x + size.x * pivot.x, -(y + size.y * (1 - pivot.y))});
}

std::vector<std::pair<int, Ref<Object>>> CellGrid::Shown() const {
    std::vector<std::pair<int, Ref<Object>>> all;
    for (int line = _window.First(); line < _window.End(); ++line)
        for (int at = 0; at < _across; ++at)
            if (const int index = line * _across + at; index < _count) all.emplace_back(index, _held[std::size_t(_window.SlotOf(line))].cells[std::size_t(at)]);
    return all;
}
