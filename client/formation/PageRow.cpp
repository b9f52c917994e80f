/*
 * Shows a long row of pages with only three panels, which move with the finger and are used again
 * as pages turn. Pull() shifts the row, LetGo() picks the page to snap to, and OnUpdate() glides
 * what is left down to 0; until then Turn(), Pull() and LetGo() do nothing. Show() has to come
 * first, since it creates the panels.
 */
#include "client/formation/PageRow.h"

STORED(PageRow, _page, _pageWidth, _endless, _onlyFlicks)

int PageRow::neighbour(std::size_t panel) const {
    // With 5 pages and page 4 in the middle, panel 2 comes to 5: page 0 in an endless row,
    // otherwise -1.
    const int page = _now + int(panel) - int(MIDDLE);
    if (page >= 0 && page < _count) return page;
    return _endless && _count > 1 ? (page + _count) % _count : -1;
}

void PageRow::fill(std::size_t panel) {
    if (const int page = neighbour(panel); page >= 0) Fill(_panels[panel], page);
}

// Neighbours are there only while they can be seen.
void PageRow::place() {
    constexpr const char* NAMES[PANELS] = {"Before", "Now", "After"};
    for (std::size_t panel = 0; panel < _panels.size(); ++panel) {
        _panels[panel]->SetName(NAMES[panel]);
        _panels[panel]->SetActive(neighbour(panel) >= 0 && (panel == MIDDLE || _position != 0));
        auto& place = _panels[panel]->Place();
        place.SetAnchoredPosition({_position + _pageWidth * (float(panel) - float(MIDDLE)), place.AnchoredPosition().y});
    }
}

void PageRow::Show(int pages, int page) {
    while (_panels.size() < PANELS) _panels.push_back(Spawn(*_page, _page->Parent()));
    _page->SetActive(false);
    _count = pages;
    _now = std::clamp(page, 0, std::max(pages - 1, 0));
    _position = 0;
    _isGliding = false;
    place();
    for (std::size_t panel = 0; panel < PANELS; ++panel) fill(panel);
}

// Only the page that comes into reach is filled.
void PageRow::turn(int step) {
    _now = (_now + step + _count) % _count;
    std::ranges::rotate(_panels, step > 0 ? _panels.begin() + 1 : _panels.end() - 1);
    fill(step > 0 ? PANELS - 1 : 0);
    // Makes up for the rotated panels, so nothing jumps on the screen: pulled to -400 with a width
    // of 720, the next page stood at 320 and, now in the middle, still does.
    _position += float(step) * _pageWidth;
    place();
}

void PageRow::Turn(int step) {
    if (_isGliding || _count < 2) return;
    if (neighbour(MIDDLE + std::size_t(step)) < 0) {
        Show(_count, step > 0 ? 0 : _count - 1);
    } else {
        turn(step);
        _position = 0;
        place();
    }
    PageChanged(_now);
}

void PageRow::Pull(float units) {
    if (_isGliding) return;
    _position = units;
    place();
}

void PageRow::LetGo(float lastMovement) {
    constexpr float FLICK = 5;
    if (_isGliding || !_count) return;
    int step = _onlyFlicks ? 0 : -int(std::lround(_position / _pageWidth));
    if (!step && std::abs(lastMovement) >= FLICK) step = lastMovement > 0 ? -1 : 1;
    step = _count > 1 ? std::clamp(step, -1, 1) : 0;
    // Past the end of a row that isn't endless there is no neighbour to glide to, so Turn() jumps
    // to the other end and raises PageChanged itself.
    if (step && neighbour(std::size_t(int(MIDDLE) + step)) < 0) return Turn(step);
    if (step) turn(step);
    _isGliding = _position != 0;
    if (step) PageChanged(_now);
}

void PageRow::OnUpdate() {
    constexpr float UNITS_A_SECOND = 9000;
    if (!_isGliding) return;
    const float way = UNITS_A_SECOND * float(World::Delta());
    // The last step ends at exactly 0; otherwise the row would swing about the middle and go on
    // gliding.
    _position = std::abs(_position) <= way ? 0 : _position - std::copysign(way, _position);
    _isGliding = _position != 0;
    place();
}
