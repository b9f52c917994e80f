#include "client/rewards/missions/AcademyEventController.h"

#include "client/framework/scene/ScreenBody.h"
#include "client/framework/scene/TransitionLeader.h"
#include "client/rewards/missions/AcademyEventBaseObj.h"

STORED(AcademyEventController, _root)

constexpr int ITEMS = 3;

Routine AcademyEventController::start() {
    const auto loading = Owner()->Get<TransitionLeader>()->TakeLoading();
    if (const auto body = co_await Qm::ScreenBody<AcademyEventBaseObj>(_root, "qm/menu/academy/academy_event", "BaseObj")) body->loopItem(ITEMS);
}
