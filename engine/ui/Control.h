#pragma once

#include "engine/data/Enum.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Pointer.h"

namespace engine {

class Image;
class Sprite;

ENUM(ControlTransition, NONE, TINT, SPRITE)

// How a control's target graphic is tinted in each state.
struct Tints {
    Color normal, pressed{0.78f, 0.78f, 0.78f}, disabled{0.5f, 0.5f, 0.5f};
    float strength = 1;                            // multiplies each of them
    float seconds = 0.1f;                          // from one to the next

    RECORD(normal, pressed, disabled, strength, seconds)
};

// What all buttons, toggles, sliders and fields share: they can be switched off, and show that they are pressed.
class Control : public Component,
                public PointerDownHandler, public PointerUpHandler, public PointerEnterHandler, public PointerExitHandler {
    COMPONENT(Control, Component)

    bool _interactable = true;
    ControlTransition _transition = ControlTransition::TINT;
    Tints _tints;
    std::shared_ptr<Sprite> _pressedSprite, _disabledSprite;
    Ref<Graphic> _target;

public:
    bool Interactable() const { return _interactable; }
    void SetInteractable(bool on);
    bool IsUsable() const;                         // and no group around it forbids it
    Ref<Graphic> Target() const;                   // the graphic that shows its state; unless set, its own object's
    void SetTarget(Ref<Graphic> graphic);
    ControlTransition GetTransition() const { return _transition; }
    void SetTransition(ControlTransition transition);
    const Tints& GetTints() const { return _tints; }
    void SetTints(const Tints& tints);
    bool IsPressed() const { return _pressed && _inside; }

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateUpdate() override;

private:
    enum class State : std::uint8_t { UNKNOWN, NORMAL, PRESSED, DISABLED };

    void show(bool atOnce);

    Enclosing _group;
    bool _pressed = false, _inside = false;
    State _shown = State::UNKNOWN;
};

}    // namespace engine
