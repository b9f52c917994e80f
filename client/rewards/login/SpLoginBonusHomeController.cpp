#include "client/rewards/login/SpLoginBonusHomeController.h"

#include "client/framework/scene/SceneNames.h"
#include "client/framework/scene/ScreenBody.h"
#include "client/framework/scene/TransitionLeader.h"
#include "client/framework/ui/BgManager.h"
#include "client/rewards/login/SpLoginBonusHomeBaseObj.h"

using namespace Qm;

STORED(SpLoginBonusHomeController, _root)

Routine SpLoginBonusHomeController::start() {
    const auto loading = Owner()->Get<TransitionLeader>()->TakeLoading();
    BgManager::Instance()->SetBg(BgManager::Id::Basic);
    const auto body = co_await ScreenBody<SpLoginBonusHomeBaseObj>(_root, "qm/loginbonus/login_bonus", "SpLoginBonusHomeBaseObj");
    if (body && body->init()) co_return;
    co_await SceneManager::Instance()->Arrival(SceneNames::kSpLoginBonusHome);
    SceneManager::Instance()->RequestScene(SceneManager::Action::Reset, SpLoginBonusHomeBaseObj::NextScene());
}
