/*
 * Runs one showing of a window, from claiming its kind to giving it back. A request whose kind is
 * already taken gets an empty Running, and none of its steps are called. Popups are loaded once
 * and kept for the next showing, while dialogs are made anew and deleted at the end. The hold on
 * the kind lives in the coroutine, so every early exit releases it too.
 */
#include "client/framework/dialog/SharedWindow.h"

#include "client/assets/Assets.h"
#include "client/framework/scene/ScreenBlock.h"
#include "client/framework/ui/CanvasSetupManager.h"
#include "client/sound/Sound.h"
#include "engine/ui/CanvasGroup.h"

namespace Qm {

namespace {

Answer<Ref<Object>> keptWindow(Ref<DialogManager> dialogs, WindowSource source) {
    if (const auto kept = dialogs->Kept<WindowPopup>(source.kind)) co_return kept->Owner();
    const auto blueprint = co_await Assets::LoadBlueprint(source.bundle, source.asset);
    if (!blueprint) co_return {};
    const auto window = Spawn(*blueprint, CanvasSetupManager::VisibleArea(CanvasManager::CANVAS_ID::Overlap));    // some fill the screen
    // The showing waits on this component, so an object without it is thrown away rather than
    // kept, and the next request loads it again.
    if (!window->Get<WindowPopup>()) {
        Destroy(window);
        co_return {};
    }
    window->SetActive(false);    // or it would take the back key before it's opened
    dialogs->Keep(source.kind, window);
    co_return window;
}

Routine showPopupProc(Ref<DialogManager> dialogs, WindowSource source, WindowSteps steps, std::shared_ptr<void> kind) {
    auto mask = dialogs->TakeMask();    // also while it loads: who waits for a dialog doesn't leave the screen
    const auto window = co_await keptWindow(dialogs, source);
    if (!window || !dialogs->IsActiveDialog(source.kind)) co_return;    // or the client started over meanwhile
    if (!steps.isQuiet) Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_OPEN);
    steps.open(window);
    const auto popup = window->Get<WindowPopup>();
    // steps.open must leave the popup counting as opened, or this wait ends early and the answer
    // is told too soon.
    co_await Until([popup] { return !popup || !popup->IsOpened(); });
    if (!popup) co_return;    // the client started over
    // The mask is lowered before the answer is told. A request for the same kind made from the
    // answer is still dropped; one made from the step after it is accepted.
    mask = {};
    if (steps.answer) steps.answer(window);
    kind = {};
    if (steps.then) steps.then(window);
}

Routine showDialogProc(Ref<DialogManager> dialogs, WindowSource source, WindowSteps steps, std::shared_ptr<void> kind) {
    const auto blocked = BlockScreens();    // also while it loads: it would open over the next screen
    auto loading = steps.isLoading ? dialogs->TakeLoading() : Counted::Hold();
    const auto dialog = co_await MakeDialog(dialogs->Owner(), source.bundle, source.asset);
    if (!dialog) co_return;
    // A shared_ptr made from nullptr still runs its deleter, so the dialog is deleted on every way
    // out from here. As the last local made, it goes before the screens are unblocked and the kind
    // is freed.
    const std::shared_ptr<void> forOneUse(nullptr, [dialog](void*) { if (dialog) dialog->Delete(); });
    if (!dialogs->IsActiveDialog(source.kind)) co_return;
    dialogs->Keep(source.kind, dialog->Owner());
    steps.open(dialog->Owner());
    // Loading ends once the dialog is filled, not when it closes.
    loading = {};
    co_await dialog->Open({.isTournament = steps.isTournament, .showSpinner = true});
    co_await Until([dialog] { return !dialog || !dialog->IsOpen(); });
    if (dialog && steps.answer) steps.answer(dialog->Owner());
}

}    // namespace

Running ShowPopup(Ref<DialogManager> dialogs, WindowSource source, WindowSteps steps) {
    // Taken before anything loads, so a second request is dropped even while the first window
    // can't be seen yet.
    auto kind = dialogs->TakeKind(source.kind);
    return kind ? dialogs->Start(showPopupProc(dialogs, source, std::move(steps), std::move(kind))) : Running();
}

Running ShowDialogBase(Ref<DialogManager> dialogs, WindowSource source, WindowSteps steps) {
    auto kind = dialogs->TakeKind(source.kind);
    return kind ? dialogs->Start(showDialogProc(dialogs, source, std::move(steps), std::move(kind))) : Running();
}

Answer<Ref<DialogBase>> MakeDialog(Ref<Object> parent, std::string bundle, std::string asset) {
    const auto blueprint = co_await Assets::LoadBlueprint(bundle, asset);
    // The parent may have been destroyed during the load, so it is checked only now.
    if (!blueprint || !parent) co_return {};
    const auto object = Spawn(*blueprint, parent);
    const auto dialog = object->Get<DialogBase>();
    if (!dialog) {
        Destroy(object);
        co_return {};
    }
    const auto group = GetOrAdd<CanvasGroup>(object);
    // Transparent but still active while Init runs, so a half-prepared dialog is never seen.
    group->SetAlpha(0);
    co_await dialog->Init();
    group->SetAlpha(1);
    co_return dialog;
}

}    // namespace Qm
