/*
 * Brings up the purchase screen of the active coin store and passes scene messages and the back
 * key on to its body. begin loads the body and sets it up; the later handlers test _base, because
 * loading may bring none.
 */
#include "client/store/coins/CoinStorePurchaseController.h"

#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/net/HxTime.h"
#include "client/sound/Sound.h"
#include "client/store/coins/CoinStorePurchaseBaseObj.h"

using namespace Qm;

STORED(CoinStorePurchaseController)
MESSAGES(CoinStorePurchaseController, OnAppearSceneStart, OnAppearSceneEnd)

Answer<bool> CoinStorePurchaseController::begin() {
    BgManager::Instance()->SetBg(BgManager::Id::Basic);
    CoinStoreCommon::SetStoreDispDateTime(CoinStoreCommon::ActiveStoreId, HxTime::GetNowJST());    // nothing is new there any more
    _base = co_await ScreenBody<CoinStorePurchaseBaseObj>(_root, "qm/menu/store/qm_menu_store", "CoinStorePurchaseBaseObj");
    if (_base) _base->Setup();
    co_return bool(_base);
}

void CoinStorePurchaseController::OnAppearSceneStart() {
    MenuManager::Instance()->SetHeaderActive(true);
    MenuManager::Instance()->SetFooterActive(true);
}

void CoinStorePurchaseController::OnAppearSceneEnd() {
    if (_base) _base->Start(_base->Explain());
}

void CoinStorePurchaseController::OnBackKeyRecieved() {
    // Without a body or during an exchange the key only sounds a refusal; otherwise it does what
    // the back button does.
    if (!_base || _base->IsBusy()) Tonvi::AudioManager::Play(SoundManager::SE_NG);
    else _base->OnClickBackButton();
}
