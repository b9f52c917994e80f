/*
 * Turns the saved sort and filter wishes into a list of card ids and shows it in pages of fifteen.
 * Show builds the list for one deck and gives the page row a callback that fills a panel from the
 * matching stretch of ids. The wishes are read from the local save data each time, so a change has
 * to be saved before the list is shown again. A new direction shows the list again right here,
 * while a new sort or filter only raises SortChanged and leaves the rest to its listeners.
 */
#include "client/formation/FormationReserveList.h"

#include "client/cards/views/SortFilterPopup.h"
#include "client/common/cards/UserDeck.h"
#include "client/deck/CardSorting.h"
#include "client/deck/FormationDataManager.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/text/TextResources.h"
#include "client/sound/Sound.h"
#include "client/storage/LocalSaveData.h"
#include "engine/text/Format.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

using namespace FormationDataManager;
using Constants::Card::FILTER;
using Constants::Card::ORDER;
using Constants::Card::SORT;
using Qm::CardUtil::CardFilters;
using Qm::TextResources::GetText;

STORED(FormationReserveList, _srReserveCards, _card, _group, _txtSort, _txtFilter, _txtFilterEtc, _txtReservePage, _tglAscDesc,
       _btnArrowLReserve, _btnArrowRReserve, _nobody)
HANDLERS(FormationReserveList, OnClickSortFilter, OnValueChangeAscDesc, OnClickReserve)

std::vector<std::uint64_t> FormationDataManager::getCardSortFilter(SORT sort, const CardFilters& filters, const DeckData& deck) {
    auto cards = LocalCardData::Filtering(LocalCardData::Cards(), filters);
    // This works on a filtered copy, so the player's own cards stay untouched. An id that the
    // filters have already removed is simply not found.
    for (const auto id : deck.DeckUserCardIds) cards.erase(id);
    return LocalCardData::GetSortedList(cards, sort, false, deck.DeckId, deck.ClubId);
}

namespace {

std::string nameOf(SORT sort) { return GetText("TXT_CARD_SORT__" + std::string(NameOf(sort))); }

}    // namespace

const DeckData& FormationReserveList::deck() const { return GetStore().AllDeckData.at(_deckId); }

SORT FormationReserveList::Sort() {
    const auto& wishes = Qm::LocalSaveData::LoadFormationSortFilterParam();
    return wishes._sortTarget.empty() ? SORT::TEAM : wishes._sortTarget.front().SortKbn;
}

// Only the tournament counts players from overseas, and special leagues end.
CardFilters FormationReserveList::filters() const {
    // A copy, so the adjustments below narrow the filters for this deck without changing what the
    // player has saved.
    auto chosen = Qm::LocalSaveData::LoadFormationSortFilterParam()._filterTarget;
    SortFilterPopup::AdjustSpLeagueFilterSetting(chosen);
    if (!Qm::UserDeck::isPravelDeck(_deckId)) chosen.erase(FILTER::OVERSEA);
    return chosen;
}

bool FormationReserveList::isAscending() const {
    const auto& wishes = Qm::LocalSaveData::LoadFormationSortFilterParam();
    // Without a saved wish the direction is the key's own, and Show then has nothing to reverse.
    return wishes._sortTarget.empty() ? LocalCardData::BeginsLow(Sort()) : wishes._sortAscDesc;
}

void FormationReserveList::Show(std::uint32_t deckId) {
    _deckId = deckId;
    // The ids come sorted in the key's own direction and are reversed only if the player wants the
    // other one. The old list is kept to compare with, after the reversal, so that both are in the
    // order shown.
    const auto before = std::exchange(_userCardIds, getCardSortFilter(Sort(), filters(), deck()));
    if (isAscending() != LocalCardData::BeginsLow(Sort())) std::ranges::reverse(_userCardIds);
    const int page = before == _userCardIds ? _srReserveCards->Page() : 0;    // of the same cards the player sees the same ones
    // If this raises OnValueChangeAscDesc, the value equals the saved direction and the handler
    // returns, so Show isn't entered again.
    _tglAscDesc->SetOn(isAscending());
    _srReserveCards->Fill = {this, &FormationReserveList::fillPage};
    // Show runs many times on the same page row. Without the removal each run would add the
    // handler once more.
    _srReserveCards->PageChanged.Remove({this, &FormationReserveList::onPage});
    _srReserveCards->PageChanged.Add({this, &FormationReserveList::onPage});
    // Rounds up: 31 cards give (31 + 14) / 15 = 3 pages. No cards would give 0, so one empty page
    // is kept.
    _srReserveCards->Show(std::max(1, int((_userCardIds.size() + RESERVE_CARD_DISP_MAX - 1) / RESERVE_CARD_DISP_MAX)), page);
    showBar();
}

// With the list gone, the next Show that finds cards sees a different list and begins at the first
// page.
void FormationReserveList::OnDisabled() { _userCardIds.clear(); }

void FormationReserveList::fillPage(Ref<Object> panel, int page) {
    auto cards = panel->GetBelow<FormationMainCardInfo>(Among::ALL);     // a page that comes next is hidden while it is filled
    while (cards.size() < RESERVE_CARD_DISP_MAX) cards.push_back(Spawn(*_card->Owner(), panel)->Get<FormationMainCardInfo>());
    for (std::size_t i = 0; i < cards.size(); ++i) {
        // Card 4 of page 2 shows entry 2 * 15 + 4 = 34. Views past the end of the list are hidden
        // but kept, as the panel may be filled again with a fuller page.
        const auto index = std::size_t(page) * RESERVE_CARD_DISP_MAX + i;
        const bool isThere = index < _userCardIds.size();
        cards[i]->Owner()->SetActive(isThere);
        if (!isThere) continue;
        cards[i]->setCardData({.userCardId = _userCardIds[index], .formationId = deck().FormationId, .deckId = _deckId,
                               .clubId = deck().ClubId, .sort = Sort()});
        // The views are reused for other cards, so the mark has to be set anew with each filling.
        cards[i]->SetSelected(_userCardIds[index] == _selected);
    }
}

// Three kinds of filters have room in the line.
void FormationReserveList::showBar() {
    constexpr std::size_t SHOWN = 3;
    std::string chosen;
    std::size_t count = 0;
    for (auto& [kind, values] : filters()) {
        // Kinds without values aren't counted. The count goes on past three although no more names
        // are added, which is how the line below knows to show that there are others.
        if (values.empty() || ++count > SHOWN) continue;
        const std::string name = kind == FILTER::OVERSEA ? "外国籍" : GetText((kind == FILTER::GRADE ? "TXT_CARD_SORT__" : "TXT_CARD_POPUP__") + std::string(NameOf(kind)));
        chosen += (chosen.empty() ? "" : "・") + name;
    }
    _txtSort->SetText(nameOf(Sort()));
    _txtFilter->SetText(chosen.empty() ? "絞り込みなし" : chosen);
    _txtFilterEtc->Owner()->SetActive(count > SHOWN);
    const int pages = _srReserveCards->PageCount();
    _txtReservePage->SetText(Format("{0}/{1}", _srReserveCards->Page() + 1, pages));
    for (const auto arrow : {_btnArrowLReserve, _btnArrowRReserve}) arrow->SetActive(pages > 1);
    _nobody->SetActive(_userCardIds.empty());
}

void FormationReserveList::onPage(int) { showBar(); }
void FormationReserveList::OnClickReserve(int step) { _srReserveCards->Turn(step); }
void FormationReserveList::SetHidden(bool on) { _group->SetAlpha(on ? 0 : 1); }

void FormationReserveList::SetSelected(std::uint64_t userCardId) {
    _selected = userCardId;
    // An id of 0 takes the mark off every card. Hidden pages are included, so no old mark turns up
    // when the player leafs on.
    for (const auto card : _srReserveCards->Owner()->GetBelow<FormationMainCardInfo>(Among::ALL))
        card->SetSelected(userCardId && card->TargetUserCardId() == userCardId);
}

void FormationReserveList::OnClickSortFilter() {
    const auto dialogs = Qm::DialogManager::Instance();
    CardFilters offered = Qm::LocalSaveData::LoadFormationSortFilterParam()._filterTarget;
    // Adds an empty entry for kinds that the player hasn't filtered by. Entries that exist keep
    // their values.
    for (const auto kind : {FILTER::GRADE, FILTER::POSITION, FILTER::TYPE, FILTER::CARD}) offered.try_emplace(kind);
    SortFilterPopup::AdjustSpLeagueFilterSetting(offered);
    SortFilterPopup::AdjustOverSeaFilterSetting(offered);
    // The disabled filters belong to the shared dialog manager, so old ones are cleared before
    // this deck's are set, and again when the popup answers.
    dialogs->clearDisableFilter();
    if (!Qm::UserDeck::isPravelDeck(_deckId)) dialogs->addDisableFilter(FILTER::OVERSEA);
    dialogs->ShowSortFilter(Sort(), SortFilterPopup::CreateSortItemList({SORT::RARITY, SORT::STASUB, SORT::LBPOSSIBLE}), offered, {this, &FormationReserveList::onSortFilter});
}

void FormationReserveList::onSortFilter(Ref<SortFilterPopup> popup) {
    Qm::DialogManager::Instance()->clearDisableFilter();
    if (popup->PushedButtonId() != SortFilterPopup::OK) return;
    const SORT chosen = popup->GetSortType();
    // A newly confirmed sort starts in the key's own direction. The direction is carried by the
    // last value, as ORDER::ASC is saved in either case.
    Qm::LocalSaveData::SaveFormationSortFilterParam({{{chosen, ORDER::ASC}}, popup->GetFilterDic(), LocalCardData::BeginsLow(chosen)});
    SortChanged();
}

void FormationReserveList::OnValueChangeAscDesc(bool on) {
    // Before the first Show there is no deck to list.
    if (!_deckId || on == isAscending()) return;
    // The saved filters are passed on as they are, not those narrowed by filters(), or the
    // overseas filter would be lost while editing another deck.
    Qm::LocalSaveData::SaveFormationSortFilterParam({{{Sort(), ORDER::ASC}}, Qm::LocalSaveData::LoadFormationSortFilterParam()._filterTarget, on});
    Tonvi::AudioManager::Play(Qm::SoundManager::SE_SWITCH);
    Show(_deckId);
}
