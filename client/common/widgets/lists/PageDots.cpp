/*
 * Keeps a row of dots in step with a page count and a page index. With _pages set, both are read
 * from it on each update and replace what code has set; redrawing waits for a change.
 */
#include "client/common/widgets/lists/PageDots.h"

#include "client/common/widgets/lists/SnapScrollRect.h"
#include "engine/ui/Graphic.h"

STORED(PageDots, _pages, _dot, _count)

namespace {

constexpr float QUIET = 0.4f, WIDTH = 10, WIDTH_SHOWN = 18;

}    // namespace

void PageDots::OnStart() { show(); }

void PageDots::OnUpdate() {
    if (!_pages) return;
    SetCount(_pages->MaxPageH());
    SetPage(_pages->PageIndexH());
}

void PageDots::SetCount(int pages) {
    if (std::exchange(_count, pages) != pages) show();
}

void PageDots::SetPage(int page) {
    if (std::exchange(_page, page) != page) show();
}

void PageDots::show() {
    // The stored dot is the first and the pattern for copies, which are made only when the count
    // outgrows them.
    if (_dots.empty()) _dots.push_back(_dot);
    while (int(_dots.size()) < _count) _dots.push_back(Spawn(*_dot, Owner()));
    for (int i = 0; i < int(_dots.size()); ++i) {
        const auto dot = _dots[std::size_t(i)];
        // Surplus dots are hidden and kept for a later, larger count.
        dot->SetActive(i < _count && _count > 1);
        dot->Place().SetWidth(i == _page ? WIDTH_SHOWN : WIDTH);
        dot->Get<Graphic>()->SetAlpha(i == _page ? 1 : QUIET);
    }
}
