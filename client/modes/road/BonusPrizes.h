// What the bonuses of a season have brought: cards, and all else.
#pragma once

#include "client/common/widgets/buttons/TouchEx.h"
#include "client/framework/scene/PlainScreen.h"

struct Road;
namespace GachaCommon { struct RewardItemElm; }
namespace engine { class Image; class ScrollView; class Text; }
class CardView;
class ImageSelecter;

// One row for a card. The view shows either a card of the player or a plain master card, depending
// on whether the prize has a user card id.
class BonusCard : public Component {
    COMPONENT(BonusCard, Component)

    Ref<CardView> _objCardView;
    Ref<Object> _objNew;
    Ref<ImageSelecter> _formation;

public:
    void Show(const GachaCommon::RewardItemElm& card, Ref<Object> touched);    // who is told of long touches on the player's own
};

class BonusItem : public Component {
    COMPONENT(BonusItem, Component)

    Ref<Image> _imgItemIcon;
    Ref<Text> _txtNum;

public:
    // The road supplies the text into which the number is put.
    void Show(const GachaCommon::RewardItemElm& item, const Road& road);
};

class BonusPrizes : public Component, public Qm::PlainBody, public TouchEx::ILongTouchMessage {
    COMPONENT(BonusPrizes, Component)

    Ref<BonusCard> _objLoopCard;
    // Like the card row, a template: Setup() fills its copies and not the row itself.
    Ref<BonusItem> _objLoopItem;
    Ref<ScrollView> _scrMain;

    // Must be the road that was drawn for, as its texts label the items and its LeaveSeason() is
    // the usual way out.
    virtual Road& road() const = 0;
    // Called from onClickOk() once the screen is marked busy; override it where the road's own way
    // out doesn't fit.
    virtual void leave() const;
    Routine showCard(std::uint64_t userCardId);
    void onClickOk();

public:
    Answer<bool> Setup() override;
    void OnAppearSceneEnd() override;
    bool HasBars() const override { return false; }
    void OnClickBackButton() override { onClickOk(); }
    void OnLongTouched(Ref<Object> sender) override;
};
