// The cards in the card list: which are there, in what order, which are chosen. In the viewing mode a cursor with up to three
// buttons stands on one of them.
#pragma once

#include "client/cards/views/CardListItemObj.h"
#include "client/deck/LocalCardData.h"
#include "client/storage/LocalRecords.h"

// The frame around the current card, and what can be done with it.
class CardListCursorObj : public Component {
    COMPONENT(CardListCursorObj, Component)

    std::vector<Ref<Object>> _buttonObjs;          // training, special skill, limit break

public:
    static constexpr int BUTTONS = 3;
    struct Button {
        bool isEnabled = false, hasCampaign = false;
    };
    void SetButtons(const std::array<Button, BUTTONS>& buttons);
    bool ButtonDisp() const { return _isButtonDisp; }
    void SetButtonDisp(bool on);
    float FrameHeight() const;                     // with the buttons that are shown

private:
    bool _isButtonDisp = true;
};

class CardListGrid : public Component {
    COMPONENT(CardListGrid, Component)

public:
    using Settings = CardListSortFilter;
    using Cell = Ref<CardListItemObj>;
    static constexpr std::size_t MAX_SELECT_CARD_NUM = 20;

    // What a mode wants to be listed.
    struct Listing {
        std::uint64_t baseCard = 0;                // isn't in it
        bool usesUp = false;                       // favourites and cards of decks are locked, and come last
        bool isChecked = false;                    // chosen cards have a check mark
        bool hasGlory = false;                     // items that stand for cards come first
        std::function<bool(const Qm::WorkData::Common::CardWork&)> accepts;
    };

    void Setup(Ref<Object> notifyTarget);          // a place for each card and item of the player
    void List(const Settings& settings, Listing listing);
    void Order(const Settings& settings);
    void SetSortType(Constants::Card::SORT sort);  // whose value is seen
    void Reflesh(std::uint64_t userCardId);
    Cell CellOf(std::uint64_t userCardId) const;
    Cell ListedCellOf(std::uint64_t userCardId) const;             // none if the filters leave it out
    Cell First() const { return _order.empty() ? Cell() : _order.front(); }

    // Chosen cells keep their places; a new one takes the first that is free.
    void Choose(Cell cell);
    void Unchoose(Cell cell);
    void UnchooseAll();
    std::vector<Cell> Chosen() const;
    std::vector<std::uint64_t> ChosenCards() const;
    Cell FirstChosen() const;
    void SetFull(bool isFull);                     // no more can be chosen

    void Remove(std::uint64_t userCardId);         // it's gone
    void RefleshItems();                           // some may have been used up

    // None hides it. It scrolls down as far as the buttons need it.
    void SetCursor(Cell cell, const std::array<CardListCursorObj::Button, CardListCursorObj::BUTTONS>& buttons, bool scrolls);
    void ToggleButtons();
    void ScrollToTop();

private:
    Ref<ScrollView> _cardViewArea;
    Ref<Object> _cardViewContent;
    Ref<CardListItemObj> _cardViewItemBlueprint;
    Ref<CardListCursorObj> _cardViewCursor;

    std::map<std::uint64_t, Cell> _cells;          // of items by their local ids, which are higher
    std::vector<Cell> _order;                      // those that are listed
    std::array<Cell, MAX_SELECT_CARD_NUM> _chosen;
    Listing _listing;
    Ref<Object> _notifyTarget;
    Cell _cursorCell;
    bool _isFull = false;

    void addCell(std::uint64_t id, CardViewType type);
    void change(Cell cell, auto change);
    Routine scrollToCursor();
    void placeCursor();
    void onScroll(float position);
    void OnLateUpdate() override { placeCursor(); }
};
