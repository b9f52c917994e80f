#include "client/store/StoreScreen.h"

#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/sound/Sound.h"

using namespace Qm;

STORED(StoreScreen)
MESSAGES(StoreScreen, OnAppearSceneStart, OnAppearSceneEnd)
STORED(CoinStoreTopController)
STORED(CoinStorePurchaseController)
STORED(PBStoreTopController)
STORED(PBStorePurchaseController)
STORED(ShopMenuController)
HANDLERS(ShopMenuController, BackScene)

void StoreBody::goBack() {
    _leaving = _busy.Take();
    SceneManager::Instance()->RequestScene(SceneManager::Action::Back);
}

Answer<bool> StoreScreen::begin() {
    BgManager::Instance()->SetBg(BgManager::Id::Basic);
    std::string body(GetClass().Name());
    body.replace(body.rfind("Controller"), body.npos, "BaseObj");
    _base = co_await ScreenBody<StoreBody>(_root, "qm/menu/store/qm_menu_store", body);
    if (_base) _base->Setup();
    co_return bool(_base);
}

void StoreScreen::OnAppearSceneStart() {
    MenuManager::Instance()->SetBarsActive(true);
}

void StoreScreen::OnAppearSceneEnd() {
    if (_base) _base->OnAppearSceneEnd();
}

void StoreScreen::OnBackKeyRecieved() {
    if (!_base || _base->IsBusy()) Tonvi::AudioManager::Play(SoundManager::SE_NG);
    else _base->OnClickBackButton();
}
