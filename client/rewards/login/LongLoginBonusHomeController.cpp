#include "client/rewards/login/LongLoginBonusHomeController.h"

#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/rewards/login/LongLoginBonusHomeBaseObj.h"
#include "client/sound/Sound.h"

using namespace Qm;

STORED(LongLoginBonusHomeController)
MESSAGES(LongLoginBonusHomeController, OnAppearSceneStart, OnAppearSceneEnd)

Answer<bool> LongLoginBonusHomeController::begin() {
    BgManager::Instance()->SetBg(BgManager::Id::Basic);
    _base = co_await ScreenBody<LongLoginBonusHomeBaseObj>(_root, "qm/loginbonus/login_bonus", "LongLoginBonusHomeBaseObj");
    co_return _base && _base->Setup();
}

void LongLoginBonusHomeController::leave() { LongLoginBonusHomeBaseObj::Leave(); }

void LongLoginBonusHomeController::OnAppearSceneStart() {
    MenuManager::Instance()->SetBarsActive(false);
}

void LongLoginBonusHomeController::OnAppearSceneEnd() {
    if (_base) _base->Start(_base->dispProc());
}

void LongLoginBonusHomeController::OnBackKeyRecieved() {
    if (!_base || _base->IsBusy()) Tonvi::AudioManager::Play(SoundManager::SE_NG);
    else _base->OnCloseButtonClicked();
}
