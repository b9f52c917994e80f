/*
 * Hosts the list of coin stores: loads its body, shows header and footer and hands the back key
 * on. The handlers depend on begin, which sets _base, and test it because the load may yield none.
 */
#include "client/store/coins/CoinStoreTopController.h"

#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/sound/Sound.h"
#include "client/store/coins/CoinStoreTopBaseObj.h"

using namespace Qm;

STORED(CoinStoreTopController)
MESSAGES(CoinStoreTopController, OnAppearSceneStart, OnAppearSceneEnd)

Answer<bool> CoinStoreTopController::begin() {
    BgManager::Instance()->SetBg(BgManager::Id::Basic);
    _base = co_await ScreenBody<CoinStoreTopBaseObj>(_root, "qm/menu/store/qm_menu_store", "CoinStoreTopBaseObj");
    if (_base) _base->Setup();
    co_return bool(_base);
}

void CoinStoreTopController::OnAppearSceneStart() {
    MenuManager::Instance()->SetHeaderActive(true);
    MenuManager::Instance()->SetFooterActive(true);
}

void CoinStoreTopController::OnAppearSceneEnd() {
    if (_base) _base->Start(_base->Explain());
}

void CoinStoreTopController::OnBackKeyRecieved() {
    // A busy body can't be left, so the key then gives only the refusal sound.
    if (!_base || _base->IsBusy()) Tonvi::AudioManager::Play(SoundManager::SE_NG);
    else _base->OnClickBackButton();
}
