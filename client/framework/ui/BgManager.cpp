/*
 * Keeps the current background on a base layer and, during a fade, the outgoing one on a work
 * layer whose alpha sinks to zero. The SetBg overloads first settle the effect layers, then return
 * if the same background is already shown, and otherwise meet in replace(), which clears or moves
 * the old content before it fills the base. The effects are animations on layers of their own;
 * late update reveals the common one after a delay and sets the pace of them all. OnCreated has to
 * make the layers before a background can be set.
 */
#include "client/framework/ui/BgManager.h"

#include "client/assets/Assets.h"
#include "client/assets/VanimLoader.h"
#include "client/common/DrxCommon.h"
#include "client/framework/StartingOver.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/ui/CanvasManager.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/Resources.h"
#include "engine/device/Input.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/vanim/Vanim.h"

namespace Qm {

STORED(BgManager)

[[maybe_unused]] const bool JOINED = StartingOver::Join(StartingOver::SHOWN, [] { BgManager::Instance()->ResetEffect(); });

namespace {

constexpr double FADE_SEC = 0.5, PATIENCE_SEC = 60, SLOWING_SEC = 1.5;
constexpr float SIDE = 1280;    // a square over the whole canvas, whatever its shape
constexpr char EFFECT_VANIM[] = "Anim_2d/BG/Obj_ani_bg_com_vanim/Obj_ani_bg_com_vanim";
constexpr char EFFECT_INFO[] = "Anim_2d/BG/Obj_ani_bg_com_vanim/Obj_ani_bg_com_info";
constexpr char EFFECT_FEST[] = "BackGround/bg_fest_01_effect";

using Id = BgManager::Id;

struct BgInfo {
    const char* name;
    bool effect;
};
// The two empty ids have no entry, so pictureOf gives null for them and only a colour is set.
const std::map<Id, BgInfo> BUNDLE_BGS = {
    {Id::Basic, {"bg_com_02", true}}, {Id::Basic2, {"bg_com_01", false}}, {Id::MatchBefore, {"bg_mb_01", false}}, {Id::Fest, {"bg_fest_01", true}}};

bool hasEffect(Id id) { return BUNDLE_BGS.contains(id) && BUNDLE_BGS.at(id).effect; }

std::shared_ptr<Sprite> pictureOf(Id id) {
    const auto info = BUNDLE_BGS.find(id);
    return info == BUNDLE_BGS.end() ? nullptr : Resources::Load<Sprite>(std::string("BackGround/") + info->second.name);
}

Ref<Object> makeLayer(const char* name, Ref<Object> canvas) {
    const auto layer = NewObject(name, canvas);
    layer->Place().SetSizeDifference({SIDE, SIDE});
    return layer;
}

void setPicture(Ref<Object> layer, std::shared_ptr<Sprite> sprite, Color color, bool enabled) {
    const auto image = layer->Get<Image>();
    image->SetSprite(std::move(sprite));
    image->SetColor(color);
    image->SetEnabled(enabled);
}

void clearChildren(Ref<Object> layer) {
    for (auto child : layer->Children()) Destroy(child);
}

}    // namespace

void BgManager::OnCreated() {
    if (!SetupUniqueComponent()) return;
    const auto canvas = CanvasManager::GetCanvas(CanvasManager::CANVAS_ID::BG);
    // No layers are made then, which OnStart and ResetEffect recognise by the empty _BgBase.
    if (!canvas) return;
    _BgBase = makeLayer("BgBase", canvas);
    _BgEffect = makeLayer("BgEffect", canvas);
    _BgEffectFest = makeLayer("BgEffectFest", canvas);
    _BgWork = makeLayer("BgWork", canvas);
    for (auto layer : {_BgBase, _BgWork}) layer->Add<Image>(), layer->Add<CanvasGroup>();
    _BgEffectCvg = _BgEffect->Add<CanvasGroup>();
    for (auto layer : {_BgEffect, _BgEffectFest, _BgWork}) layer->SetActive(false);
}

void BgManager::OnStart() {
    if (!_BgBase) return;
    // The fields start out as EmptyBlack, so this call isn't taken for a repeat and really sets
    // the white.
    SetBg(Id::EmptyWhite);
    for (const Id id : {Id::Basic2, Id::Basic}) pictureOf(id);    // soon needed by the title, and by most screens behind it
}

// ---- Effects -------------------------------------------------------------------------------------------------------

Ref<Object> BgManager::effectOf(Id id) const {
    return id == Id::Basic ? _BgEffect : id == Id::Fest ? _BgEffectFest : Ref<Object>();
}

// Only one effect is on at a time. The common one needs two frames until it can be seen.
void BgManager::setEffect(Id id, bool on) {
    const auto effect = effectOf(id);
    // Read before SetActive changes the answer. An effect that is on already doesn't count as
    // beginning, so a repeated call doesn't hide it again.
    const bool begins = effect && on && !effect->IsOn();
    if (effect) effect->SetActive(on);
    if (begins && id == Id::Basic) {
        _BgEffectCvg->SetAlpha(0);
        _BgEffectCounter = 2;
    }
    // For an id without an effect layer, effect is null and both layers are switched off.
    for (auto other : {_BgEffect, _BgEffectFest})
        if (other != effect && other) other->SetActive(false);
}

void BgManager::OnLateUpdate() {
    // From 2, the first late update leaves 1 and the second reaches 0 and shows the effect. The
    // counter then rests at 0, so the alpha is set once.
    if (_BgEffectCounter > 0 && --_BgEffectCounter == 0) _BgEffectCvg->SetAlpha(1);
    restEffects();
}

// For each of their steps the whole window is painted. So they come to rest below dialogs, and while nobody plays.
void BgManager::restEffects() {
    if (Input::Fingers() || !Input::Events().empty()) _touched = World::RealTime();
    const bool rests = World::RealTime() - _touched > PATIENCE_SEC || DialogManager::Instance()->IsActiveAnyDialog();
    // Moves gradually between standstill and full speed: a frame of 0.015 s changes the pace by
    // 0.01, and the whole way takes 1.5 s. The clamp keeps a long frame from making it negative or
    // more than 1.
    _pace = std::clamp(_pace + (rests ? -1 : 1) * World::Delta() / SLOWING_SEC, 0., 1.);
    for (const auto& effect : _effects) if (effect) effect->Pace = _pace;
}

void BgManager::ResetEffect() {
    if (!_BgBase) return;
    clearChildren(_BgEffect);
    VanimLoader::CreateVanim(_BgEffect, {}, EFFECT_VANIM, EFFECT_INFO);
    // The assignment drops the references to the old animations, so it has to come before the fest
    // effect is appended.
    _effects = _BgEffect->GetBelow<Vanim>(Among::ALL);
    clearChildren(_BgEffectFest);
    if (const auto blueprint = Resources::Load<Blueprint>(EFFECT_FEST)) _effects.push_back(Spawn(*blueprint, _BgEffectFest)->Get<Vanim>());
    for (const auto& effect : _effects) effect->IsSmooth = false;
}

// ---- Backgrounds ---------------------------------------------------------------------------------------------------

void BgManager::SetBg(Id id, bool fade, bool effect) {
    // Swapped before the comparison: a second call for Basic during the fest is compared as Fest
    // with the stored Fest and changes nothing.
    if (id == Id::Basic && DrxCommon::IsDispFest()) id = Id::Fest;
    const bool same = isSameBgDisplayed(id);
    // Switching off first makes the next call see a beginning even on the same layer. From a
    // loaded picture with the common effect to Basic, that effect is hidden for its two frames
    // again.
    if (!same) setEffect(_activeBundleBgId, false);
    setEffect(id, effect && hasEffect(id));
    if (same) return;
    replace(Type::Bundle, pictureOf(id), id == Id::EmptyBlack ? Color{0, 0, 0} : Color(), {}, fade);
    _activeBundleBgId = id;
}

void BgManager::SetBg(std::shared_ptr<Sprite> sprite, bool fade, bool effect, Id effectId) {
    setEffect(effectId, effect);
    const auto shown = _BgBase->Get<Image>()->GetSprite();
    // Compared by name, so another copy of the shown picture counts as the same one; a null sprite
    // doesn't.
    const bool same = _bgType == Type::Sprite && sprite && shown && sprite->Name == shown->Name;
    if (same) return;
    replace(Type::Sprite, std::move(sprite), {}, {}, fade);
    // isSameBgDisplayed also asks for the type, so an id stored here isn't mistaken for a built-in
    // background on show.
    if (effect) _activeBundleBgId = effectId;
}

void BgManager::SetBg(Ref<Object> object, bool fade, bool effect, Id effectId) {
    setEffect(effectId, effect);
    const auto shown = _BgBase->Children();
    const bool same = _bgType == Type::Other && object && shown.size() == 1 && shown.front()->Name() == object->Name();
    // The caller has given the object away, so a duplicate must be destroyed here or it would be
    // left over.
    if (same) return Destroy(object);
    replace(Type::Other, {}, {}, object, fade);
    if (effect) _activeBundleBgId = effectId;
}

Routine BgManager::ShowPicture(std::string bundle, std::string asset, bool effect) {
    if (const auto picture = co_await Assets::Load<Sprite>(std::move(bundle), std::move(asset))) SetBg(picture, true, effect, Id::Basic);
    else SetBg(Id::Basic, true);
}

void BgManager::SetColor(Color color) { _BgBase->Get<Image>()->SetColor(color); }

void BgManager::replace(Type type, std::shared_ptr<Sprite> sprite, Color color, Ref<Object> object, bool fade) {
    (void)_fade.Stop();    // the newest one counts, also for who leaves a screen at once
    // A fade that was cut short leaves its old background in the work layer. It has to go before
    // the base's content moves in, or the two would be there together.
    clearWork();
    if (fade) moveBaseToWork();
    else clearChildren(_BgBase);
    // An object brings its own look, so the base's image is off for it. The other types keep it on
    // even without a sprite.
    setPicture(_BgBase, std::move(sprite), color, type != Type::Other);
    // Comes after the old children have left: attached earlier, the new object would be moved or
    // destroyed along with them.
    if (object) object->SetParent(_BgBase, Keep::LOCAL);
    _bgType = type;
    if (fade) _fade = Start(fadeProc());
}

void BgManager::moveBaseToWork() {
    _BgWork->SetActive(true);
    const auto image = _BgBase->Get<Image>();
    // Copies the look instead of swapping the layers, so _BgBase stays the one that SetColor and
    // the comparisons in SetBg work on.
    setPicture(_BgWork, image->GetSprite(), image->GetColor(), image->IsEnabled());
    for (auto child : _BgBase->Children()) child->SetParent(_BgWork, Keep::LOCAL);
}

void BgManager::clearWork() {
    clearChildren(_BgWork);
    setPicture(_BgWork, {}, {}, true);
    _BgWork->SetActive(false);
}

Routine BgManager::fadeProc() {
    const auto group = _BgWork->Get<CanvasGroup>();
    group->SetAlpha(1);
    // Counts seconds and not frames: 0.25 s into the fade, 0.25 is left and the alpha is 0.5. A
    // stopped fade doesn't reach the clearWork below, which is why replace() calls it too.
    for (double left = FADE_SEC; left > 0; left -= World::Delta()) {
        group->SetAlpha(float(left / FADE_SEC));
        co_await NextFrame;
    }
    clearWork();
}

}    // namespace Qm
