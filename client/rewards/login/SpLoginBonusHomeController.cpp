/*
 * Loads the body of the special bonus screen over the basic background and hands the presentation
 * to it.
 */
#include "client/rewards/login/SpLoginBonusHomeController.h"

#include "client/framework/ui/BgManager.h"
#include "client/rewards/login/LoginBonusAgentController.h"
#include "client/rewards/login/SpLoginBonusHomeBaseObj.h"

using namespace Qm;

STORED(SpLoginBonusHomeController)

Answer<bool> SpLoginBonusHomeController::begin() {
    BgManager::Instance()->SetBg(BgManager::Id::Basic);
    const auto body = co_await ScreenBody<SpLoginBonusHomeBaseObj>(_root, "qm/loginbonus/login_bonus", "SpLoginBonusHomeBaseObj");
    // False if the body didn't load or has no rewards to show; init isn't called without a body.
    co_return body && body->init();
}

void SpLoginBonusHomeController::leave() { LoginBonusAgentController::GoTo({SpLoginBonusHomeBaseObj::NextScene()}); }
