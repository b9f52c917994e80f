/*
 * Shows what the draw has brought, read from the play data that the gacha show shares with this
 * screen. Setup() copies one of two template rows for each prize, then decides whether the list
 * needs to scroll. A long touch on one of the player's own cards comes back through
 * OnLongTouched() and opens its dialog. The OK button and the back key share one way out, and the
 * road decides where it leads.
 */
#include "client/modes/road/BonusPrizes.h"

#include "client/cards/views/CardView.h"
#include "client/common/cards/OwnCard.h"
#include "client/common/rewards/RewardLabel.h"
#include "client/common/widgets/ImageSelecter.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/FadeManager.h"
#include "client/gacha/show/GachaCommon.h"
#include "client/modes/road/Road.h"
#include "client/sound/Sound.h"
#include "engine/text/Format.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

using namespace Qm;

struct CRGachaResultBaseObj : BonusPrizes {
    COMPONENT(CRGachaResultBaseObj, BonusPrizes)
    Road& road() const override { return Road::First; }

    // The title leads here after a season, and those are played on the second road.
    void leave() const override {
        // The flag moves over: the second road takes the first one's value, whatever it held
        // before, and the first is left with false.
        Road::Second.EventFlag = std::exchange(Road::First.EventFlag, false);
        SceneManager::Instance()->RequestScene(SceneManager::Action::Follow, SceneNames::kCR2SelectLeague);
    }
};

struct CR2GachaResultBaseObj : BonusPrizes {
    COMPONENT(CR2GachaResultBaseObj, BonusPrizes)
    Road& road() const override { return Road::Second; }
};

STORED(BonusCard, _objCardView, _objNew, _formation)
STORED(BonusItem, _imgItemIcon, _txtNum)
STORED(BonusPrizes, _objLoopCard, _objLoopItem, _scrMain)
HANDLERS(BonusPrizes, onClickOk)
STORED(CRGachaResultBaseObj)
STORED(CR2GachaResultBaseObj)

void BonusCard::Show(const GachaCommon::RewardItemElm& card, Ref<Object> touched) {
    // A user card id means a card the player owns; with 0 the view is built from the master card
    // and its kira flag.
    if (card.userCardId) _objCardView->SetCard(card.userCardId);
    else _objCardView->SetMasterCard(card.cardId, card.isKira);
    _objNew->SetActive(card.isNew);
    _formation->SetValue(int(card.formIconType));
    const auto touch = _objCardView->Owner()->Get<TouchEx>();
    touch->NotifyTarget = touched;
    // showCard() looks cards up by their user card id, so a card without one doesn't react to long
    // touches.
    touch->Longtouch().Enable = card.userCardId;
}

void BonusItem::Show(const GachaCommon::RewardItemElm& item, const Road& road) {
    RewardLabel::ShowIcon(_imgItemIcon, {item.rewardCat1, item.rewardCat2, item.rewardCat3});
    _txtNum->SetText(Format(road.Text(64), item.rewardNum));
}

Answer<bool> BonusPrizes::Setup() {
    // Takes either template, as the card row and the item row are of different types. The copy is
    // switched on here, so the template itself can stay inactive.
    const auto add = [this](auto row) {
        const auto copy = Spawn(*row->Owner(), _scrMain->Content());
        copy->SetActive(true);
        return copy;
    };
    for (auto& prize : GachaCommon::GetLocalPlayData().rewardItemList) {
        // Owner() goes along as the target of the touches; without it OnLongTouched() would not
        // hear of them.
        if (prize.isCard()) add(_objLoopCard)->template Get<BonusCard>()->Show(prize, Owner());
        else add(_objLoopItem)->template Get<BonusItem>()->Show(prize, road());
    }
    co_await EndOfFrame;                               // the list has its size
    // Content 900 high in a viewport of 700 scrolls, while content of exactly 700 stays fixed.
    _scrMain->SetEnabled(_scrMain->Content()->Place().Size().y > _scrMain->Viewport()->Place().Size().y);
    co_return true;
}

// The show of the draw has left the screen white.
void BonusPrizes::OnAppearSceneEnd() {
    FadeManager::FadeIn(FadeManager::DEFAULT_FADE_SEC);
}

void BonusPrizes::OnLongTouched(Ref<Object> sender) {
    if (const auto view = sender->Get<CardView>()) Start(showCard(view->UserCardId()));
}

Routine BonusPrizes::showCard(std::uint64_t userCardId) {
    const auto card = CardUtil::GetUserCard(userCardId);
    // The card is looked up at the time of the touch, so one that has gone since the draw opens
    // nothing, and neither does a touch while a dialog is up.
    if (DialogManager::Instance()->IsActiveAnyDialog() || !card.Exists() || card.IsDeleted()) co_return;
    co_await DialogManager::Instance()->ShowUserCard(card, {}, DialogManager::EditMode::None);
}

void BonusPrizes::onClickOk() {
    if (IsBusy()) return;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    // Kept in a member and not in a local, so the screen stays busy after this method returns and
    // a second press can't call leave() again.
    _leaving = _busy.Take();
    leave();
}

void BonusPrizes::leave() const { road().LeaveSeason(); }
