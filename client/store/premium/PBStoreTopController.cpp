/*
 * Loads the body of the store's top screen and hands the back key on to it, unless the body is
 * missing or busy, when only the refusal sound plays. begin succeeds only if the body exists.
 */
#include "client/store/premium/PBStoreTopController.h"

#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/sound/Sound.h"
#include "client/store/premium/PBStoreTopBaseObj.h"

using namespace Qm;

STORED(PBStoreTopController)
MESSAGES(PBStoreTopController, OnAppearSceneStart)

Answer<bool> PBStoreTopController::begin() {
    BgManager::Instance()->SetBg(BgManager::Id::Basic);
    _base = co_await ScreenBody<PBStoreTopBaseObj>(_root, "qm/menu/store/qm_menu_store", "PBStoreTopBaseObj");
    if (_base) _base->Setup();
    co_return bool(_base);
}

void PBStoreTopController::OnAppearSceneStart() {
    MenuManager::Instance()->SetHeaderActive(true);
    MenuManager::Instance()->SetFooterActive(true);
    // Makes the menus usable again each time the screen appears, whatever state the scene before
    // left them in.
    MenuManager::Instance()->SetInteractable(true);
}

void PBStoreTopController::OnBackKeyRecieved() {
    if (!_base || _base->IsBusy()) Tonvi::AudioManager::Play(SoundManager::SE_NG);
    else _base->OnClickBackButton();
}
