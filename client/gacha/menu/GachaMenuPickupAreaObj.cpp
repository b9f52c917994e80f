/*
 * Shows the featured cards as an endless slide show made of two pictures. Setup() orders the ids
 * and starts pickupProc(), which has the renderer draw them and puts up the first that is ready.
 * From then on OnUpdate() counts the seconds in Wait, a tween drives setItemRate() in Move, and
 * onCompleteSlide() returns to Wait. Cards without a picture are passed over.
 */
#include "client/gacha/menu/GachaMenuPickupAreaObj.h"

#include "client/framework/dialog/DialogManager.h"
#include "client/gacha/menu/GachaMenuPickupRenderer.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "engine/anim/Tween.h"
#include "engine/text/Format.h"
#include "engine/ui/RawImage.h"

using Qm::MasterData;

STORED(GachaMenuPickupAreaObj, _notifyTarget, _slideRect, _itemImg, _touch)

void GachaMenuPickupAreaObj::OnCreated() {
    const auto& strip = _slideRect->Place();
    // Kept from the layout, as setItemRate() reckons each step from here and not from the last
    // step.
    _slideInit = {strip.AnchorMin().x, strip.AnchorMax().x};
    _touch->Longtouch().Enable = true;
    _touch->NotifyTarget = Owner();
}

// Those of the player's club come first.
void GachaMenuPickupAreaObj::Setup(const std::vector<std::uint32_t>& ids, std::uint32_t favoliteClubId) {
    for (auto& image : _itemImg) image->SetEnabled(false);
    std::vector<std::uint32_t> others;
    _pickupIds.clear();
    _spriteIndex = _moveIndex = -1;
    _moveMode = Mode::None;
    for (const std::uint32_t id : ids) {
        if (!MasterData::Card.Exists(id)) {
            Log(Format("カードマスターID {0} は存在しません", id));
            continue;
        }
        auto& list = MasterData::Card[id].ClubId() == favoliteClubId ? _pickupIds : others;
        // An id given twice is kept once. With ids 5, 7, 5, 9, of which only 9 is of the club, the
        // list becomes 9, 5, 7.
        if (std::ranges::find(list, id) == list.end()) list.push_back(id);
    }
    _pickupIds.insert(_pickupIds.end(), others.begin(), others.end());
    Owner()->SetActive(!_pickupIds.empty());
    if (!_pickupIds.empty()) Start(pickupProc());
}

Routine GachaMenuPickupAreaObj::pickupProc() {
    const auto busy = _busy.Take();
    const auto renderer = GachaMenuPickupRenderer::Instance;
    if (!renderer) co_return;
    const Running rendering = renderer->Start(renderer->Setup(_pickupIds));
    // One picture is enough to begin. The end of the rendering counts too, or a list that yields
    // nothing would be waited for forever.
    co_await Until([=] { return !renderer || renderer->Created() > 0 || !rendering; });
    const Next first = nextIndexAndSprite(-1);
    _spriteIndex = first.index;
    _itemImg.at(0)->SetTexture(first.picture);
    _itemImg[0]->SetEnabled(bool(first.picture));
    _secTimer = 0;
    if (_pickupIds.size() > 1) _moveMode = Mode::Wait;
}

// The next one that has been drawn.
GachaMenuPickupAreaObj::Next GachaMenuPickupAreaObj::nextIndexAndSprite(int index) const {
    const int count = int(_pickupIds.size());
    Next next{index, {}};
    // From -1 every card is tried, otherwise every one but the present: with 3 cards and index 2
    // it looks at 0, then at 1. If none is drawn, the picture stays empty.
    for (int tries = index < 0 ? count : count - 1; tries > 0 && !next.picture; --tries) {
        next.index = (next.index + 1) % count;
        next.picture = GachaMenuPickupRenderer::Instance->GetTextureWithMasterId(_pickupIds[std::size_t(next.index)]);
    }
    return next;
}

void GachaMenuPickupAreaObj::OnUpdate() {
    if (_moveMode != Mode::Wait) return;
    // A finger or a dialog starts the count again, so the full WAIT_SEC passes once it's gone.
    if (_touch->Pressed || Qm::DialogManager::Instance()->IsActiveAnyDialog()) {
        _secTimer = 0;
        return;
    }
    _secTimer += World::Delta();
    if (_secTimer < WAIT_SEC || GachaMenuPickupRenderer::Instance->Created() < 2) return;
    _secTimer = 0;
    const Next next = nextIndexAndSprite(_spriteIndex);
    if (next.index == _spriteIndex || !next.picture) return;
    _moveIndex = next.index;
    _moveMode = Mode::Move;
    _itemImg.at(1)->SetTexture(next.picture);
    _itemImg[1]->SetEnabled(true);
    TweenValue(Owner(), {.seconds = MOVE_SEC, .ease = "easeOutQuart"}, {this, &GachaMenuPickupAreaObj::setItemRate}, {this, &GachaMenuPickupAreaObj::onCompleteSlide});
}

// The strip goes one width to the left, and what was shown fades.
void GachaMenuPickupAreaObj::setItemRate(float rate) {
    auto& strip = _slideRect->Place();
    // Both anchors move by the same amount, so the width stays: from 0 and 2, a rate of 0.25 gives
    // -0.25 and 1.75.
    strip.SetAnchors({_slideInit.x - rate, strip.AnchorMin().y}, {_slideInit.y - rate, strip.AnchorMax().y});
    _itemImg.at(0)->SetAlpha(1 - rate);
}

void GachaMenuPickupAreaObj::onCompleteSlide() {
    _secTimer = 0;
    _moveMode = Mode::Wait;
    _spriteIndex = std::exchange(_moveIndex, -1);
    // The first picture takes over the texture in the same call that puts the strip back, so the
    // jump isn't seen.
    _itemImg.at(0)->SetTexture(_itemImg.at(1)->GetTexture());
    setItemRate(0);
}

void GachaMenuPickupAreaObj::OnLongTouched(Ref<Object>) {
    const int index = _moveMode == Mode::Wait ? _spriteIndex : _moveIndex;
    if (index >= 0 && index < std::ssize(_pickupIds)) Send(_notifyTarget, &IPickupMessage::OnPickupDetailInfo, _pickupIds[std::size_t(index)]);
}
