/*
 * Keeps a history of pages and shows its last entry: going forward adds one, going back takes one
 * off, and both then call ReloadView.
 */
#include "client/tools/Views.h"

#include "engine/ui/Text.h"

namespace tools {

STORED(ViewBase, _tab)
STORED(Views, _viewList, _linkLabels, _header)
HANDLERS(Views, OnClickPage)

void Views::ChangeView(Ref<ViewBase> view) {
    _history.push_back(view);
    // An eleventh page pushes out the oldest.
    if (_history.size() > HISTORY_MAX) _history.erase(_history.begin());
    ReloadView();
}

bool Views::BackView() {
    // The last entry is the page now seen, so going back needs two.
    if (_history.size() < 2) return false;
    _history.pop_back();
    ReloadView();
    return true;
}

void Views::ReloadView() {
    const auto view = PeekHistory();
    if (!view) return;
    for (const auto other : _viewList) if (other != view) other->Owner()->SetActive(false);
    for (int tab = 0; const auto label : _linkLabels) label->SetColor(ToColor(tab++ == view->Tab() ? "#ff5a5f" : "#f4f7ff"));
    view->Owner()->SetActive(true);
    view->OnChange();
    // Asked after OnChange, so a page can settle its heading there.
    _header->SetText(view->GetHeaderText());
}

}    // namespace tools
