/*
 * Keeps a list of card ids, a place in it and a chosen page, and has that page show the card.
 * Clicks and searches change this state first and then call show(), which renews the texts and
 * starts ApplyView() if none is running. A running one reads the state again after each card, so
 * it needs no word of the change.
 */
#include "client/tools/viewer/CardViewerController.h"

#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/tools/viewer/CardSelectDialog.h"
#include "client/tools/viewer/Widgets.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

#include <numbers>

namespace model_viewer {

STORED(CardViewBase)
STORED(CardViewerController, _views, _linkButtons, _headerText, _cardListText, _filterText, _highText, _filterOff, _dialog)
HANDLERS(CardViewerController, OnClickLink, OnStep, OnClickSelectionCard, OnFilterOff, OnHighLowModel)

using Qm::MasterData;

Routine CardViewBase::OnChangeCard(CardParam param) {
    if (_shown == param) co_return;
    co_await show(param);
    // Noted only when show() is through, so a card whose loading failed with an exception doesn't
    // count as shown.
    _shown = param;
}

void CardViewerController::OnChange() {
    // True on the first visit; later ones find the list, the place and the filter as they were
    // left.
    if (_cardList.empty()) {
        takeAll();
        _dialog->Searched = {this, &CardViewerController::onSearch};
    }
    OnClickLink(int(_view));
}

void CardViewerController::show() {
    const auto card = MasterData::Card[currentCard()];
    _cardListText->SetText(Format("{0}/{1}", _index + 1, _cardList.size()));
    _headerText->SetText(Format("ID:{0} / {1} / クラブID:{2}", card.Id(), card.CardFullName(), card.ClubId()));
    if (!IsBusy()) Start(ApplyView());
}

// Whoever steps on meanwhile gets the card where he has stopped.
Routine CardViewerController::ApplyView() {
    const auto busy = _isBusy.Take();
    for (std::optional<std::pair<std::size_t, CardParam>> done;;) {
        // Read anew each round, as clicks may come during the wait. If someone steps from the
        // first card to the second and third while the first loads, the next round takes the third
        // and skips the second. One more round finds nothing new and ends.
        const std::pair wanted(_view, CardParam{currentCard(), _isHigh});
        if (done == wanted) co_return;
        co_await _views[wanted.first]->OnChangeCard(wanted.second);
        done = wanted;
    }
}

void CardViewerController::OnClickLink(int view) {
    _view = std::size_t(view);
    for (std::size_t i = 0; i < _views.size(); ++i) {
        _views[i]->Owner()->SetActive(i == _view);
        Light(_linkButtons[i], i == _view);
    }
    show();
}

void CardViewerController::OnStep(int step) {
    _index = Around(_index, step, _cardList.size());
    show();
}

void CardViewerController::OnHighLowModel() {
    Light(_highText, _isHigh = !_isHigh);
    show();
}

void CardViewerController::end() { for (const auto view : _views) view->OnViewerEnd(); }

// ---- Which cards ---------------------------------------------------------------------------------------------------

void CardViewerController::takeAll() {
    _cardList = MasterData::Card.GetKeys();
    std::ranges::sort(_cardList);
}

void CardViewerController::OnFilterOff() {
    takeAll();
    _index = 0;
    _filterText->SetText("");
    _filterOff->SetActive(false);
    show();
}

void CardViewerController::OnClickSelectionCard() { _dialog->Open(); }

void CardViewerController::onSearch() {
    // A search that fails has left list and place alone, so the old card stays behind the reopened
    // dialog.
    if (_dialog->Mode() == CardSelectDialog::SearchMode::Filter ? searchFilter() : searchCard()) return show();
    _dialog->Open(true);
}

// Any filter is dropped, unless there is no such card.
bool CardViewerController::searchCard() {
    const auto id = _dialog->CardId();
    if (!MasterData::Card.Exists(id)) return false;
    takeAll();
    // Exists() has vouched for the id and takeAll() has brought back the full list, so the search
    // finds it.
    _index = std::size_t(std::ranges::find(_cardList, std::int32_t(id)) - _cardList.begin());
    _filterText->SetText("");
    return true;
}

bool CardViewerController::searchFilter() {
    const auto season = _dialog->SeasonId(), club = _dialog->ClubId();
    std::vector<std::int32_t> found;
    // A season or club of 0, which is also what an unreadable field gives, sets no condition.
    for (const auto card : MasterData::Card)
        if ((!season || card.CardSeasonId() == season) && (!club || card.ClubId() == club)) found.push_back(card.Id());
    if (found.empty()) return false;
    _cardList = std::move(found);
    _index = 0;
    _filterRadian = 0;
    _filterText->SetText("フィルタリング中..");
    _filterOff->SetActive(true);
    return true;
}

void CardViewerController::OnUpdate() {
    // Half a turn takes 60 updates. The cosine plus 1 runs between 2 and 0 and is cut at 1, so the
    // text stays full for half of each 120 updates, then fades out and back.
    _filterRadian += std::numbers::pi_v<float> / 60;
    _filterText->SetAlpha(std::min(1.f, std::cos(_filterRadian) + 1));
}

}    // namespace model_viewer
