/*
 * Brings up the profile as a screen and passes the back key to its body. begin() loads the body
 * and sets it up, and its result says whether there is one.
 */
#include "client/profile/UserInfoController.h"

#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/profile/UserInfoBaseObj.h"
#include "client/sound/Sound.h"

using namespace Qm;

STORED(UserInfoController)
MESSAGES(UserInfoController, OnAppearSceneStart)

constexpr char USERINFO_MAIN_BUNDLE[] = "qm/menu/userinfo/qm_menu_userinfo", USERINFO_ASSET[] = "UserInfoBaseObj";

Answer<bool> UserInfoController::begin() {
    BgManager::Instance()->SetBg(BgManager::Id::Basic, false);
    _CRUserInfoBase = co_await ScreenBody<UserInfoBaseObj>(_root, USERINFO_MAIN_BUNDLE, USERINFO_ASSET);
    if (_CRUserInfoBase) _CRUserInfoBase->Setup();
    co_return bool(_CRUserInfoBase);
}

void UserInfoController::OnAppearSceneStart() {
    MenuManager::Instance()->SetBarsActive(true);
}

void UserInfoController::OnBackKeyRecieved() {
    const auto menu = MenuManager::Instance();
    // The key is refused with a sound when there is no body, when the profile is busy, or when the
    // footer is visible but takes no input. While a page is open the footer is hidden, so the
    // menu's state doesn't matter then.
    if (!_CRUserInfoBase || _CRUserInfoBase->IsBusy() || (menu->IsFooterActive() && !menu->IsInteractable())) Tonvi::AudioManager::Play(SoundManager::SE_NG);
    else _CRUserInfoBase->OnClickBack();
}
