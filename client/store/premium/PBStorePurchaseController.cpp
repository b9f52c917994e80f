/*
 * Loads the body of the ball store into the scene and hands the back key on to it. begin succeeds
 * only if the body exists, and it does not wait for the body's Setup. While there is no body, or
 * the body is busy, the back key just plays the refusal sound.
 */
#include "client/store/premium/PBStorePurchaseController.h"

#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/sound/Sound.h"
#include "client/store/premium/PBStorePurchaseBaseObj.h"

using namespace Qm;

STORED(PBStorePurchaseController)
MESSAGES(PBStorePurchaseController, OnAppearSceneStart)

Answer<bool> PBStorePurchaseController::begin() {
    BgManager::Instance()->SetBg(BgManager::Id::Basic);
    _base = co_await ScreenBody<PBStorePurchaseBaseObj>(_root, "qm/menu/store/qm_menu_store", "PBStorePurchaseBaseObj");
    if (_base) _base->Setup();
    co_return bool(_base);
}

void PBStorePurchaseController::OnAppearSceneStart() {
    MenuManager::Instance()->SetHeaderActive(true);
    MenuManager::Instance()->SetFooterActive(true);
}

void PBStorePurchaseController::OnBackKeyRecieved() {
    if (!_base || _base->IsBusy()) Tonvi::AudioManager::Play(SoundManager::SE_NG);
    else _base->OnClickBackButton();
}
