/*
 * Drives one tween between hidden and full size. Open and Close set _isBusy and lock the
 * CanvasGroup, Animate calls Show on the way, and onComplete ends the move: it unlocks an opened
 * window or deactivates a closed one. _isOpen tells it which.
 */
#include "client/framework/dialog/WindowAction.h"

#include "engine/anim/Tween.h"
#include "engine/ui/CanvasGroup.h"

STORED(WindowAction)

// Below this part of its size a window is fully transparent.
constexpr float ALPHA_LOW_RATE = 0.6f;

void WindowAction::Show(Ref<Object> window, float rate) {
    window->Place().SetScale({rate, rate, 1});
    // At rate 0.8 alpha is (0.8 - 0.6) / 0.4 = 0.5. The clamp is needed because easeOutBack runs
    // past 1 and rates below 0.6 give negative values.
    if (auto group = window->Get<CanvasGroup>())
        group->SetAlpha(std::clamp((rate - ALPHA_LOW_RATE) / (1 - ALPHA_LOW_RATE), 0.f, 1.f));
}

void WindowAction::Animate(Ref<Object> window, bool opening, Callback<> onComplete) {
    Show(window, opening ? 0 : 1);
    TweenValue(window, {.from = opening ? 0.f : 1.f, .to = opening ? 1.f : 0.f, .seconds = ACTION_SEC,
                        .ease = opening ? "easeOutBack" : "easeInQuad"},
               Callback<float>(window, [window](float rate) { Show(window, rate); }), onComplete);
}

void WindowAction::Open() {
    if (!_isBusy && !Owner()->IsOn()) open();
}

void WindowAction::OpenWithCanvasGroup() {
    const auto group = Owner()->Get<CanvasGroup>();
    // A window can be active yet invisible at alpha 0, which Open would take for open.
    if (!_isBusy && (!Owner()->IsOn() || (group && group->Alpha() <= 0))) open();
}

void WindowAction::open() {
    _isBusy = _isOpen = true;
    setInteractable(false);
    Owner()->SetActive(true);
    Animate(Owner(), true, {this, &WindowAction::onComplete});
}

void WindowAction::Close() {
    if (_isBusy || !Owner()->IsActive()) return;
    _isBusy = true;
    _isOpen = false;
    setInteractable(false);
    Animate(Owner(), false, {this, &WindowAction::onComplete});
}

void WindowAction::CloseImmidiate() {
    if (_isBusy || !Owner()->IsActive()) return;
    _isOpen = false;
    setInteractable(false);
    Show(Owner(), 0);
    // No tween runs here, so the end is reported by hand.
    onComplete();
}

void WindowAction::setInteractable(bool on) {
    if (auto group = Owner()->Get<CanvasGroup>()) group->SetInteractable(on);
}

void WindowAction::onComplete() {
    if (_isOpen) setInteractable(true);
    else Owner()->SetActive(false);
    _isBusy = false;
}
