#include "client/rewards/login/LoginBonusHomeController.h"

#include "client/framework/scene/SceneNames.h"
#include "client/framework/scene/ScreenBody.h"
#include "client/framework/scene/TransitionLeader.h"
#include "client/framework/ui/BgManager.h"
#include "client/rewards/login/LoginBonusHomeBaseObj.h"

using namespace Qm;

STORED(LoginBonusHomeController, _root)

Routine LoginBonusHomeController::start() {
    const auto loading = Owner()->Get<TransitionLeader>()->TakeLoading();
    BgManager::Instance()->SetBg(BgManager::Id::Basic);
    const auto body = co_await ScreenBody<LoginBonusHomeBaseObj>(_root, "qm/loginbonus/login_bonus", "LoginBonusHomeBaseObj");
    if (body && body->init()) co_return;
    co_await SceneManager::Instance()->Arrival(SceneNames::kLoginBonusHome);
    SceneManager::Instance()->RequestScene(SceneManager::Action::Reset, LoginBonusHomeBaseObj::NextScene());
}
