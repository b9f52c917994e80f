/*
 * Drives two looks of a button or toggle: its scale while pressed and its brightness while
 * unusable. Pointer events lead to press(), which keeps the scale to go back to in _releasedScale.
 * Late updates compare the control's state with the flags last seen, and showUsable() then darkens
 * or brightens the tree and switches the light. Until OnStart has found the rectangle, presses
 * change no scale.
 */
#include "client/common/widgets/buttons/ButtonAction.h"

#include "client/common/widgets/TreeColors.h"
#include "client/common/widgets/buttons/ButtonLight.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Toggle.h"

STORED(ButtonAction, ShowAnimation, Delay, MinusSize, TargetRect)

constexpr float LARGE_SIZE = 0.9f;         // pressed, where the rectangle has no width
constexpr float BRIGHTNESS = 0.5f;         // of what can't be used

void ButtonAction::findControl() {
    if (!_control) _control = Owner()->Get<Button>();
    if (!_control) _control = Owner()->Get<Toggle>();
}

void ButtonAction::OnStart() {
    findControl();
    if (!_control) return;
    _actionRect = TargetRect ? TargetRect : Owner();

    // Its own tints would come on top.
    if (_control.As<Toggle>() && _control->GetTransition() != ControlTransition::TINT)
        Log("[ButtonAction] " + Owner()->Name() + ": set the toggle's transition to tint");
    _control->SetTransition(ControlTransition::TINT);
    _control->SetTints({.pressed = {}, .disabled = {}});

    // Scaling goes towards the pivot, so that is moved to the middle, and the position with it so
    // that nothing jumps. With pivot (0, 0), size 100 by 40 and scale 1, the way is (50, 20),
    // turned with the rectangle.
    auto& place = _actionRect->Place();
    const Vec2 middle{0.5f, 0.5f}, way = (middle - place.Pivot()) * place.Size() * place.Scale();
    if (way != Vec2()) {
        const Vec3 position = place.Position() + place.Rotation() * Vec3(way);
        place.SetPivot(middle);
        place.SetPosition(position);
    }
    if (ShowAnimation) Start(playTween());
}

// What it looks like counts at the moment of the press: lists and tweens change buttons after their start.
void ButtonAction::press(bool pressed) {
    // _releasedScale has a value just while it looks pressed, so a second press can't store the
    // shrunk scale as the released one.
    if (!_actionRect || pressed == _releasedScale.has_value()) return;
    auto& place = _actionRect->Place();
    if (!pressed) return place.SetScale(*std::exchange(_releasedScale, {}));
    // A width of 200 with MinusSize 20 gives 180 / 200 = 0.9; a width below MinusSize gives 0, not
    // a mirrored scale.
    const float width = place.Size().x, scale = width > 0 ? std::max(width - float(MinusSize), 0.f) / width : LARGE_SIZE;
    _releasedScale = place.Scale();
    place.SetScale({_releasedScale->x * scale, _releasedScale->y * scale, _releasedScale->z * LARGE_SIZE});
}

// ---- The finger ----------------------------------------------------------------------------------------------------

void ButtonAction::SetPushScale(bool isPush) {
    if (_pushState == isPush) return;
    press(isPush);
    _pushState = isPush;
}

void ButtonAction::SetAlwaysPressFlg(bool value) {
    _alwaysPressFlg = value;
    // Switching it on shows at the next late update; switching it off has to release here.
    if (!value) press(false);
}

void ButtonAction::OnPointerDown(const PointerEvent&) {
    if (_control && _control->IsUsable()) SetPushScale(true);
}

void ButtonAction::OnPointerUp(const PointerEvent&) {
    // Not through SetPushScale, which does nothing once _pushState is false, though the button may
    // still look pressed.
    press(false);
    _pushState = false;
}

void ButtonAction::OnPointerEnter(const PointerEvent&) {
    if (_control && _control->IsUsable() && _pushState) press(true);
}

void ButtonAction::OnPointerExit(const PointerEvent& event) {
    if (event.movement != Vec2()) SetPushScale(false);     // else the button has shrunk away from under a resting finger
}

// A press that is cut short here must not leave the object shrunk.
void ButtonAction::OnDisabled() { OnPointerUp({}); }
void ButtonAction::OnPause(bool paused) { if (!paused) press(false); }

// ---- Usable or not -------------------------------------------------------------------------------------------------

void ButtonAction::OnLateUpdate() {
    if (!_control) return;
    SetEnable(_control->Interactable());
    SetEnableCanvasGroup(_control->IsUsable());
    if (_alwaysPressFlg) press(true);
}

void ButtonAction::SetEnable(bool state) {
    if (state == _enableFlag) return;
    _enableFlag = state;
    findControl();                         // rows are switched off right after they were made
    if (_control) _control->SetInteractable(state);
    showUsable();
}

void ButtonAction::SetEnableCanvasGroup(bool nowFlag) {
    if (nowFlag == _oldCanvasFlag) return;
    _oldCanvasFlag = nowFlag;
    showUsable();
}

void ButtonAction::SetEnableRepeat(bool on) {
    if (const auto button = Owner()->Get<Button>()) button->SetInteractable(on);
}

void ButtonAction::SetColor(Color color) {
    // Stored dark, so that showUsable() can double it later: 0.8 is set as 0.4 and comes back as
    // 0.8.
    const float light = _isDark ? BRIGHTNESS : 1;
    Owner()->Get<Image>()->SetColor({color.r * light, color.g * light, color.b * light, color.a});
}

void ButtonAction::SetIgnoreColorChange(bool value) {
    _ignoreColorChange = value;
    showUsable();
}

// A button that is switched off together with a group around it gets dark once.
void ButtonAction::showUsable() {
    const bool usable = _enableFlag && _oldCanvasFlag;
    if (_light) _light->SetActive(usable && ShowAnimation);
    // _isDark == !usable means that the colours are right already; halving 0.8 twice would give
    // 0.2, which one brightening can't restore. While changes are ignored _isDark stays as it is,
    // so SetIgnoreColorChange(false) can catch up.
    if (_ignoreColorChange || _isDark != usable) return;
    _isDark = !usable;
    BrightenTree(Owner(), usable ? 1 / BRIGHTNESS : BRIGHTNESS);
}

Routine ButtonAction::playTween() {
    co_await Seconds(Delay + 0.01);
    _light = ButtonLight::Add(Owner());
    // The flags may have changed during the wait, when showUsable() had no light to switch.
    _light->SetActive(_enableFlag && _oldCanvasFlag && ShowAnimation);
}
