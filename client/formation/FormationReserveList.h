// All of the player's cards that the edited deck doesn't have: in pages, sorted and filtered as the player wished last time.
#pragma once

#include "client/common/cards/CardFilter.h"
#include "client/deck/DeckCards.h"
#include "client/deck/FormationDataManager.h"
#include "client/formation/PageRow.h"

namespace engine { class CanvasGroup; class Toggle; }
class SortFilterPopup;

namespace FormationDataManager {

// In the order that players expect of the key. Who stands in the deck isn't there.
std::vector<std::uint64_t> getCardSortFilter(Constants::Card::SORT sort, const Qm::CardUtil::CardFilters& filters, const DeckData& deck);

}    // namespace FormationDataManager

class FormationReserveList : public Component {
    COMPONENT(FormationReserveList, Component)

    static constexpr std::size_t RESERVE_CARD_DISP_MAX = 15;

    Ref<PageRow> _srReserveCards;
    Ref<FormationMainCardInfo> _card;                  // that all are copies of
    Ref<CanvasGroup> _group;
    Ref<Text> _txtSort, _txtFilter, _txtFilterEtc, _txtReservePage;
    Ref<Toggle> _tglAscDesc;                           // on: from the lowest
    Ref<Object> _btnArrowLReserve, _btnArrowRReserve, _nobody;

    std::vector<std::uint64_t> _userCardIds;
    std::uint64_t _selected = 0;
    std::uint32_t _deckId = 0;

    const FormationDataManager::DeckData& deck() const;
    Qm::CardUtil::CardFilters filters() const;         // that count for this deck
    bool isAscending() const;
    void fillPage(Ref<Object> panel, int page);
    void showBar();
    void onPage(int page);
    void onSortFilter(Ref<SortFilterPopup> popup);
    void OnClickSortFilter();
    void OnValueChangeAscDesc(bool on);

public:
    Event<> SortChanged;                               // who edits the deck shows it and this list anew
    static Constants::Card::SORT Sort();
    void Show(std::uint32_t deckId);                   // as it is edited
    void SetSelected(std::uint64_t userCardId);
    void SetHidden(bool on);                           // while a card is carried over the deck
    void OnClickReserve(int step);
    Ref<PageRow> Pages() const { return _srReserveCards; }

protected:
    void OnDisabled() override;
};
