/*
 * Loads the body of the screen, has it make its fixed number of items, and reports failure if it
 * didn't load.
 */
#include "client/rewards/missions/AcademyEventController.h"

#include "client/rewards/missions/AcademyEventBaseObj.h"

STORED(AcademyEventController)

constexpr int ITEMS = 3;

Answer<bool> AcademyEventController::begin() {
    const auto body = co_await Qm::ScreenBody<AcademyEventBaseObj>(_root, "qm/menu/academy/academy_event", "BaseObj");
    if (body) body->loopItem(ITEMS);
    co_return bool(body);
}
