/*
 * Loads the body of the daily bonus over the basic background. The body's init decides whether the
 * screen begins, and leave goes on to the same scene as the body's OK button.
 */
#include "client/rewards/login/LoginBonusHomeController.h"

#include "client/framework/ui/BgManager.h"
#include "client/rewards/login/LoginBonusAgentController.h"
#include "client/rewards/login/LoginBonusHomeBaseObj.h"

using namespace Qm;

STORED(LoginBonusHomeController)

Answer<bool> LoginBonusHomeController::begin() {
    BgManager::Instance()->SetBg(BgManager::Id::Basic);
    const auto body = co_await ScreenBody<LoginBonusHomeBaseObj>(_root, "qm/loginbonus/login_bonus", "LoginBonusHomeBaseObj");
    co_return body && body->init();
}

void LoginBonusHomeController::leave() { LoginBonusAgentController::GoTo({LoginBonusHomeBaseObj::NextScene()}); }
