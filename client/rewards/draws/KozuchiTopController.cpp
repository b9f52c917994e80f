/*
 * Brings up the mallet screen from the stored results and starts its sequence when the scene has
 * appeared. SetData must have run before begin.
 */
#include "client/rewards/draws/KozuchiTopController.h"

#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/rewards/draws/KozuchiTopBaseObj.h"

using namespace Qm;

STORED(KozuchiTopController)
MESSAGES(KozuchiTopController, OnAppearSceneStart, OnAppearSceneEnd)

Answer<bool> KozuchiTopController::begin() {
    co_await BgManager::Instance()->ShowPicture(KozuchiTopBaseObj::BUNDLE_PATH, "Kozuchi_img_bg");
    // Without results no body is made, which is why both handlers below check _base.
    if (KozuchiCommon::GetResults().empty()) co_return false;
    _base = co_await ScreenBody<KozuchiTopBaseObj>(_root, KozuchiTopBaseObj::BUNDLE_PATH, "KozuchiTopBaseObj");
    if (_base) co_await _base->Setup();
    co_return bool(_base);
}

void KozuchiTopController::OnAppearSceneStart() {
    MenuManager::Instance()->SetBarsActive(false);
    if (_base) _base->OnAppearSceneStart();
}

void KozuchiTopController::OnAppearSceneEnd() {
    if (_base) _base->Start(_base->dispProc());
}
