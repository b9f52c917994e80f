/*
 * Shows the logo between two fades and then asks for the scene "Initial". OnStart covers the
 * screen at once, and the routine that it starts does the rest, each step waiting for the one
 * before.
 */
#include "client/boot/BootController.h"

#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/ApplicationChrome.h"
#include "client/framework/ui/FadeManager.h"

using namespace Qm;

STORED(BootController)
HANDLERS(BootController, OnScreenClicked)
MESSAGES(BootController, OnDisappearSceneEnd)

constexpr double FADE_SEC = 0.3, LOGO_SEC = 1, AFTER_SEC = 0.2;

void BootController::OnStart() {
    FadeManager::FadeOut(0);
    Start(bootStartProc());
}

Routine BootController::bootStartProc() {
    co_await NextFrame;
    // While the logo is shown the fade takes no touches. It takes them again before the scene
    // changes.
    FadeManager::SetFadeRaycastTarget(false);
    FadeManager::FadeIn(FADE_SEC);
    co_await Until([] { return !FadeManager::IsFade(); });
    // Counts by the length of the frames. The frame that is running counts too, so its time is
    // taken off before the first wait.
    for (double left = LOGO_SEC - World::Delta(); left > 0; left -= World::Delta()) co_await NextFrame;
    FadeManager::FadeOut(FADE_SEC);
    co_await Until([] { return !FadeManager::IsFade(); });
    FadeManager::SetFadeRaycastTarget(true);
    co_await Seconds(AFTER_SEC);
    SceneManager::Instance()->RequestScene(SceneManager::Action::Reset, SceneNames::kInitial);
}

// The logo has the whole screen; from here on the phone's own bars are shown.
void BootController::OnDisappearSceneEnd() {
    ApplicationChrome::SetStatusBarState(ApplicationChrome::States::Visible);
    ApplicationChrome::SetNavigationBarState(ApplicationChrome::States::Visible);
}
