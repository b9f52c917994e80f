// A place in a grid of cards: which card, what is told about it, and how it's marked. It has a face only while it's in view,
// so grids may hold thousands.
#pragma once

#include "client/cards/views/CardView.h"
#include "client/common/cards/CardFilter.h"
#include "client/common/widgets/buttons/TouchEx.h"

namespace engine { class Text; }
class RarityStar;

struct CardMarks {
    bool isSelect = false;         // chosen: framed
    bool isCheck = false;          // and checked
    bool isMask = false;           // dark: can't be chosen now
    bool isLock = false;           // can't be chosen at all
    bool isExclamation = false;    // the player has something for it
    bool operator==(const CardMarks&) const = default;
};

class CardListItemFace;

class CardListItemObj : public Component, public TouchEx::IClickMessage, public TouchEx::ILongTouchMessage {
    COMPONENT(CardListItemObj, Component)

public:
    using SORT = Constants::Card::SORT;
    class IEventNotify {
    public:
        virtual void OnClickCard(Ref<CardListItemObj> cell) = 0;
        virtual void OnLongTouchCard(Ref<CardListItemObj> cell) = 0;
    };

    Ref<Object> NotifyTarget;
    int Index = -1;                                // from the first cell of the grid on

    void Setup(std::uint64_t userCardId, SORT sort, CardViewType type = CardViewType::CARD);    // of an item its local id
    std::uint64_t UserCardId() const { return _userCardId; }
    CardViewType CardType() const { return _type; }
    SORT SortType() const { return _sortType; }
    void SetSortType(SORT sort);                   // whose value stands below the card
    const CardMarks& Marks() const { return _marks; }
    void SetMarks(const CardMarks& marks);
    void Reflesh();                                // the card has changed

    void OnClicked(Ref<Object>) override;
    void OnLongTouched(Ref<Object>) override;

private:
    friend class CardListViewRectUpdate;

    std::uint64_t _userCardId = 0;
    CardViewType _type{};
    SORT _sortType{};
    CardMarks _marks;
    Ref<CardListItemFace> _face;
};

class CardListItemFace : public Component {
    COMPONENT(CardListItemFace, Component)

    Ref<CardView> _cardView;
    Ref<Image> _imgPosition, _favicon;
    Ref<Text> _txtPosition, _textSingleCenter, _textTwinLeft, _textTwinRight;
    Ref<RarityStar> _rarityStar;
    Ref<Object> _activeFrame, _maskImage, _lockImage, _exclamationImage, _checkImage;
    Ref<Object> _foot;                             // behind the value
    Ref<TouchEx> _touchEx;

    void OnCreated() override;

public:
    void Show(Ref<CardListItemObj> cell);
    void ShowValue(const CardListItemObj& cell);
    void ShowMarks(const CardMarks& marks);
};

// On the viewport of the grid: hands faces to the cells that have come into view.
class CardListViewRectUpdate : public Component {
    COMPONENT(CardListViewRectUpdate, Component)

    Ref<Object> _content;
    Ref<CardListItemFace> _face;                   // that all are copies of
    std::vector<Ref<CardListItemFace>> _spare;

    void OnLateUpdate() override;
};
