/*
 * Keeps track of the pointer and shows the resulting state on a target graphic, by tint or by
 * sprite. Pointer events, enabling and each late update all lead to show, which acts only on a
 * change or when told to act at once. Setters that change the look reset the shown state to
 * UNKNOWN, so the next show applies it without a fade.
 */
#include "engine/ui/Control.h"

#include "engine/object/Stored.h"
#include "engine/ui/Image.h"

namespace engine {

STORED(Control, _interactable, _transition, _tints, _pressedSprite, _disabledSprite, _target)

bool Control::IsUsable() const {
    const auto* group = _group.Group(Owner().Get());
    return _interactable && (!group || group->AllInteractable());
}

Ref<Graphic> Control::Target() const { return _target ? _target : Owner()->Get<Graphic>(); }

void Control::SetInteractable(bool on) {
    _interactable = on;
    if (IsRunning()) show(false);
}

void Control::SetTarget(Ref<Graphic> graphic) {
    _target = graphic;
    _shown = State::UNKNOWN;
}

void Control::SetTransition(ControlTransition transition) {
    _transition = transition;
    _shown = State::UNKNOWN;
}

void Control::SetTints(const Tints& tints) {
    _tints = tints;
    _shown = State::UNKNOWN;
}

void Control::OnPointerDown(const PointerEvent&) {
    _pressed = _inside = true;
    show(false);
}

void Control::OnPointerUp(const PointerEvent&) {
    _pressed = false;
    show(false);
}

void Control::OnPointerEnter(const PointerEvent&) {
    _inside = true;
    show(false);
}

void Control::OnPointerExit(const PointerEvent&) {
    _inside = false;
    show(false);
}

void Control::OnEnabled() { show(true); }
// No pointer state survives, so the control doesn't come back pressed.
void Control::OnDisabled() { _pressed = _inside = false; }
void Control::OnLateUpdate() { show(false); }    // a group around it may have changed

void Control::show(bool atOnce) {
    // DISABLED wins over PRESSED. A finger that slides off shows NORMAL, and PRESSED again when it
    // returns, as only lifting it clears _pressed.
    const State state = !IsUsable() ? State::DISABLED : IsPressed() ? State::PRESSED : State::NORMAL;
    atOnce |= _shown == State::UNKNOWN;
    // The exchange stores the new state even when the call goes on to draw it at once.
    if (std::exchange(_shown, state) == state && !atOnce) return;
    const auto target = Target();
    if (!target) return;

    if (_transition == ControlTransition::TINT) {
        const Color tint = state == State::DISABLED ? _tints.disabled : state == State::PRESSED ? _tints.pressed : _tints.normal;
        const float strength = _tints.strength;
        // With strength 0.5 a pressed tint of 0.78 becomes 0.39.
        target->TintTo(tint * Color{strength, strength, strength}, atOnce ? 0 : _tints.seconds);
    } else if (_transition == ControlTransition::SPRITE) {
        if (const auto image = target.As<Image>())
            image->ShowInstead(state == State::DISABLED ? _disabledSprite : state == State::PRESSED ? _pressedSprite : nullptr);
    }
}

}    // namespace engine
