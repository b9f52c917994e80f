/*
 * Shows a card's picture and, for a shiny card, an effect with it. SetCard looks up what the
 * player owns and passes it to SetMasterCard, which asks an agent for the sprite; the answer goes
 * through onPicture to show, which sets it, updates the shine and calls the callback. _cardId
 * holds the last card asked for and decides whether an answer still counts. The other components
 * place such a view among icons, pulse an image and scroll a shortened list back.
 */
#include "client/cards/views/CardView.h"

#include "client/assets/Assets.h"
#include "client/assets/VanimLoader.h"
#include "client/assets/pictures/PackAgents.h"
#include "client/assets/pictures/RewardAgents.h"
#include "client/common/Constants.h"
#include "client/common/cards/CardManager.h"
#include "client/common/cards/OwnCard.h"
#include "client/framework/ui/ShowSprite.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/User.h"
#include "engine/ui/ScrollView.h"

using Constants::Menu::Common::BUNDLE_PATH;
using CSDEF::ITEM::CATE;
using namespace Qm::TextureLoader;

STORED(CardView, _cardImage, _cardSize, _type)
STORED(CardIcon, _CardView)
STORED(CardViewAreaAdjuster)
STORED(CardViewEffectImage)

void CardView::SetCard(std::uint64_t userCardId, Callback<> callback) {
    if (_type == CARD_VIEW_TYPE::CARD) {
        const auto card = Qm::CardUtil::GetUserCard(userCardId);
        return SetMasterCard(card.CardId(), card.IsKira(), callback, userCardId);
    }
    // An item is looked up by the low 32 bits of the id, while _userCardId keeps the whole value.
    const auto itemId = std::uint32_t(userCardId);
    SetMasterCard(Qm::WorkData::Work::User().Items()[CATE::UNIVERSAL_GLORY][itemId].ItemId(), false, callback, userCardId);
}

void CardView::SetMasterCard(std::uint32_t cardId, bool isKira, Callback<> callback, std::uint64_t userCardId) {
    _isKira = isKira && cardId;
    _userCardId = userCardId;
    // This replaces a callback that's still waiting, which is then not called.
    _callback = callback;
    // The same card isn't loaded twice. If its picture is there, the callback is called at once;
    // if it's still on its way, the callback waits for it.
    if (_cardId == cardId) {
        if (_hasArrived) show(_cardImage->GetSprite());
        return;
    }
    // Both are set before the agent is asked, because onPicture compares its answer with _cardId.
    _cardId = cardId;
    _hasArrived = false;
    if (!_cardImage->GetSprite()) _cardImage->SetEnabled(false);    // else a white card until the first one comes
    _cardImage->SetKeepAspect(_type == CARD_VIEW_TYPE::UNIVERSAL_GLORY_CARD);
    const Callback<std::shared_ptr<Sprite>> proc(this, [this, cardId](std::shared_ptr<Sprite> sprite) { onPicture(cardId, sprite); });
    if (_type == CARD_VIEW_TYPE::CARD) CardAgent::ExecSprite(proc, cardId, _cardSize);
    else ItemIconAgent::ExecSprite(proc, CATE::UNIVERSAL_GLORY, cardId);
}

void CardView::onPicture(std::uint32_t cardId, std::shared_ptr<Sprite> sprite) {
    // If card 5 is set and then card 7, a late picture of 5 is dropped here, since 5 isn't 7.
    if (cardId != _cardId) return;
    _hasArrived = true;
    show(std::move(sprite));
}

void CardView::show(std::shared_ptr<Sprite> sprite) {
    Qm::ShowSprite(_cardImage, std::move(sprite));
    showShine();
    // The callback is taken out before it's called, so it runs once and may itself set another
    // card with a new callback.
    std::exchange(_callback, {})();
}

void CardView::SetKira(bool on) {
    if (!_cardId || _cardId == NONE_YET || _isKira == on) return;
    _isKira = on;
    showShine();
}

void CardView::SetDisp(bool on) {
    _cardImage->SetEnabled(on);
    if (!on && _effectObj) _effectObj->SetActive(false);
}

void CardView::SetCardSize(SIZE size) {
    if (_cardSize == size) return;
    _cardSize = size;
    // Effects differ by size. One still being made is stopped too, or it would arrive in the old
    // size; showShine then starts the right one if it's needed.
    _effect.Stop();
    if (_effectObj) Destroy(_effectObj);
    _effectObj = nullptr;
    showShine();
}

void CardView::OnPointerClick(const PointerEvent& event) {
    if (NotifyTarget) Send(NotifyTarget, &IEventNotify::OnClickCard, event, Ref<CardView>(this));
}

// ---- The shine -------------------------------------------------------------------------------------------------------

// Few cards shine, so it's made for the first one that does.
void CardView::showShine() {
    // The shine goes with the picture, so there's none while the image is off. An effect that
    // exists is just switched; a new one is started only if none is being made and the object is
    // active. OnEnabled asks again for those that were inactive.
    const bool isShining = _isKira && _cardImage && _cardImage->IsEnabled();
    if (_effectObj) _effectObj->SetActive(isShining);
    else if (isShining && !_effect && Owner()->IsActive()) _effect = Start(setupEffect());
}

void CardView::OnDisabled() { _effect.Stop(); }

Routine CardView::setupEffect() {
    Ref<Object> effect;
    // LARGE has an animation of its own, SMALL and MIDDLE a blueprint spawned below the picture.
    // Other sizes, NONE among them, get no effect.
    if (_cardSize == SIZE::LARGE) {
        const auto vanim = co_await VanimLoader::Create(Owner(), BUNDLE_PATH, "Obj_eff_card_kira01_vanim", "Obj_eff_card_kira01_info");
        if (vanim) effect = vanim->Owner();
    } else if (_cardSize == SIZE::SMALL || _cardSize == SIZE::MIDDLE) {
        const auto blueprint = co_await Qm::Assets::LoadBlueprint(BUNDLE_PATH, _cardSize == SIZE::SMALL ? "Img_eff_card_kira_small"
                                                                                                        : "Img_eff_card_kira_middle");
        if (blueprint) effect = Spawn(*blueprint, _cardImage->Owner());
    }
    if (!effect) co_return;                        // the card is there without it
    if (const auto shine = effect->Get<Image>(); shine && _cardImage->Type() == ImageType::FILLED) {        // a part of a card shines in part
        shine->SetType(ImageType::FILLED);
        shine->SetFill(_cardImage->Fill(), _cardImage->FillOrigin());
        shine->SetFillAmount(_cardImage->FillAmount());
    }
    _effectObj = effect;
    // The card may have changed or been hidden while the effect was loading, so this is decided
    // anew.
    _effectObj->SetActive(_isKira && _cardImage->IsEnabled());
}

void CardViewEffectImage::shine() {
    if (const auto image = Owner()->Get<Image>()) image->SetAlpha(Qm::CardManager::GetKiraValue());
}

// ---- Places for cards ------------------------------------------------------------------------------------------------

void CardIcon::SetCard(std::uint32_t cardId, bool isKira, Ref<Object> notifyTarget) {
    _CardView->NotifyTarget = cardId ? notifyTarget : Ref<Object>();
    if (cardId) _CardView->SetMasterCard(cardId, isKira);
}

Routine CardIcon::Replace(std::uint32_t cardId, bool isKira, CardView::SIZE size) {
    const auto blueprint = co_await Qm::Assets::LoadBlueprint(BUNDLE_PATH, "CardView");
    if (!blueprint) co_return;
    // The old picture goes only when the blueprint is there, so a failed load leaves the icon as
    // it was.
    if (const auto image = Owner()->Get<Image>()) image->SetSprite({});
    const auto view = Spawn(*blueprint, Owner())->Get<CardView>();
    view->Place().Fill();
    // The size comes before the card, as SetMasterCard asks for the picture in the size that's set
    // then.
    view->SetCardSize(size);
    view->NotifyTarget = Owner();
    view->SetMasterCard(cardId, isKira);
}

void CardViewAreaAdjuster::Request(Ref<ScrollView> list) {
    const auto adjuster = list->Owner()->Get<CardViewAreaAdjuster>();
    // Further requests in the same frame add nothing: the one that's running reads the height
    // later anyway.
    if (adjuster && !adjuster->_request) adjuster->_request = adjuster->Start(adjuster->adjust());
}

// The content has its new height in the next frame.
Routine CardViewAreaAdjuster::adjust() {
    const auto list = Owner()->Get<ScrollView>();
    const float view = list->Viewport()->Place().Size().y;
    co_await NextFrame;
    auto& content = list->Content()->Place();
    // With a content of 1000 and a view of 500, height is 800 and most is 300, so a list scrolled
    // to 450 comes back to 300. With a content of 600, height is 400, less than the view, and the
    // list returns to 0.
    const float height = std::max(0.f, content.Size().y - ADJUST_HEIGHT_MAERGIN), most = std::max(0.f, height - view);
    const Vec2 position = content.AnchoredPosition();
    if (position.y > most) content.SetAnchoredPosition({position.x, most});
}
