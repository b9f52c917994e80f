/*
 * Carries a stamp with one finger from the list or a deck place to a deck place. The elements
 * receive the touches and hand them to a shared StampHand, which keeps the origin, the stamp, the
 * finger and the place below it. Lift starts a carry, Carry moves it and marks the target, and
 * Release ends it with Dropped if there is a target. A finger that vanishes, a pause or a disabled
 * hand ends it through letGo without a drop.
 */
#include "client/directory/StampHand.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/common/widgets/buttons/ButtonScroll.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/sound/Sound.h"
#include "engine/anim/Motion.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

using Qm::SoundManager;

STORED(SCTopStampElementObj, icon, frame, _lifted, _target, _size)
STORED(StampHand, _carried, icon)

namespace {

Answer<std::shared_ptr<Sprite>> noPicture() { co_return nullptr; }

// Land and FlyFrom run from a given pose to the current one. A second drop during the motion would
// otherwise take a half-way pose as its goal and leave the stamp there.
Ref<Object> standStill(Ref<Object> stamp) {
    StopTweens(stamp);
    stamp->Place().SetScale({1, 1, 1});
    stamp->Place().SetAnchoredPosition({});
    return stamp;
}

}    // namespace

// ---- A stamp ---------------------------------------------------------------------------------------------------------

void SCTopStampElementObj::OnCreated() {
    const auto touch = Owner()->Get<TouchEx>();
    touch->NotifyTarget = Owner();
    touch->Longtouch().Set(true, 0.3f);
    if (const auto scroll = Owner()->Get<DragScroll>()) scroll->notifyTarget = Owner();
}

void SCTopStampElementObj::Init(Ref<StampHand> hand, std::uint32_t stampId, int place) {
    _hand = hand;
    _place = place;
    // showDeck calls Init for each place after a drop, and places whose stamp is the same needn't
    // load it again. Hand and place are set before, as they may differ nonetheless.
    if (std::exchange(_stampId, stampId) == stampId) return;
    Qm::ShowPicture(icon, stampId ? Qm::TextureLoader::StampAgent::Load(stampId) : noPicture());
}

std::shared_ptr<Sprite> SCTopStampElementObj::Picture() const { return icon->GetSprite(); }

void SCTopStampElementObj::SetLifted(bool isLifted) {
    _lifted->SetActive(isLifted);
    icon->Owner()->SetActive(!isLifted);
    if (const auto list = Owner()->Get<ButtonScroll>()) list->SetEnable(!isLifted);    // or it would go on scrolling
}

void SCTopStampElementObj::SetTarget(bool isTarget) {
    constexpr Color DARK{0.5f, 0.5f, 0.5f};
    _target->SetActive(isTarget);
    icon->TintTo(isTarget ? DARK : Color(), 0);
}

void SCTopStampElementObj::Land() { Scale(standStill(icon->Owner()), Way::FROM, {.x = 1.3f, .y = 1.3f}, {.seconds = 0.15}); }

// Called when this place already has the stamp that was in the other, so the picture starts over
// there and runs home.
void SCTopStampElementObj::FlyFrom(Ref<SCTopStampElementObj> other) {
    const Vec3 from = other->Place().WorldPosition();
    Move(standStill(icon->Owner()), Way::FROM, {.x = from.x, .y = from.y, .inWorld = true}, {.seconds = 0.2, .ease = "easeOutCubic"});
}

// By the only finger on the screen. Others may have touched the same stamp since it was pressed.
void SCTopStampElementObj::lift() {
    const auto fingers = Pointers::Touches();
    // Long touch and both kinds of drag may call this for the same finger; IsFree lets just the
    // first one through. An empty place has id 0 and can't be lifted.
    if (_stampId && _hand->IsFree() && fingers.size() == 1 && fingers[0].pressed == Owner()) _hand->Lift(this, fingers[0]);
}

// A finger that has rested on the list, or scrolls it slowly, is still on the same stamp.
void SCTopStampElementObj::OnLongTouched(Ref<Object>) {
    const auto fingers = Pointers::Touches();
    if (!fingers.empty() && (fingers[0].position - fingers[0].pressPosition).Length() < Pointers::DRAG_DISTANCE) lift();
}

void SCTopStampElementObj::OnDrag(Ref<Object>) { lift(); }

void SCTopStampElementObj::OnBeginDrag(const PointerEvent& event) {
    // A deck place lifts as soon as it is dragged, while in the list the long touch or DragScroll
    // decides. It must come before Carry, which ignores a free hand.
    if (_place != NONE) lift();
    _hand->Carry(event);
}

void SCTopStampElementObj::OnDrag(const PointerEvent& event) { _hand->Carry(event); }
void SCTopStampElementObj::OnPointerUp(const PointerEvent& event) { if (!event.dragged) _hand->Release(event); }
void SCTopStampElementObj::OnEndDrag(const PointerEvent& event) { _hand->Release(event); }

// ---- The hand --------------------------------------------------------------------------------------------------------

void StampHand::Lift(Ref<SCTopStampElementObj> from, const PointerEvent& finger) {
    _from = from;
    _stampId = from->StampId();
    _pointer = finger.pointer;
    Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_OPEN);
    Qm::ShowSprite(icon, from->Picture());
    _carried->Place().SetSize({from->Size(), from->Size()});
    _carried->SetActive(true);
    from->SetLifted(true);
    follow(finger.position);
}

// Where the stamp was lifted may be gone before the finger is, and then nobody tells of its end.
void StampHand::OnUpdate() {
    const auto isCarrying = [this](const PointerEvent& finger) { return finger.pointer == _pointer; };
    if (!IsFree() && std::ranges::none_of(Pointers::Touches(), isCarrying)) letGo();
}

void StampHand::follow(Vec2 position) { _carried->Place().SetAnchoredPosition(ScreenToLocal(*Owner(), position)); }

void StampHand::Carry(const PointerEvent& event) {
    if (IsFree() || event.pointer != _pointer) return;
    follow(event.position);
    const auto below = event.over ? event.over->GetAbove<SCTopStampElementObj>() : Ref<SCTopStampElementObj>();
    // The list and the place of origin are no targets, so letting go there changes nothing.
    setOver(below && below != _from && below->DeckPlace() != SCTopStampElementObj::NONE ? below : Ref<SCTopStampElementObj>());
}

void StampHand::setOver(Ref<SCTopStampElementObj> place) {
    if (place == _over) return;
    if (_over) _over->SetTarget(false);
    _over = place;
    if (_over) _over->SetTarget(true);
}

void StampHand::Release(const PointerEvent& event) {
    if (IsFree() || event.pointer != _pointer) return;
    // Copied because letGo clears both; _stampId survives it.
    const auto from = _from, to = _over;
    letGo();
    if (!to) return;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    // Goes before the motions, since its handler puts the new stamps into the places that Land and
    // FlyFrom then move.
    Dropped(_stampId, to->DeckPlace());
    to->Land();
    if (from->DeckPlace() != SCTopStampElementObj::NONE) from->FlyFrom(to);
}

void StampHand::letGo() {
    setOver({});
    _carried->SetActive(false);
    if (_from) _from->SetLifted(false);
    _from = nullptr;
}
