/*
 * Runs begin while holding the loading mark of the TransitionLeader. If begin gives false, it
 * waits for Arrival under the name without "Controller", then calls leave.
 */
#include "client/framework/scene/BodyScreen.h"

#include "client/framework/scene/TransitionLeader.h"

namespace Qm {

STORED(BodyScreen, _root)

Routine BodyScreen::start() {
    const auto loading = Owner()->Get<TransitionLeader>()->TakeLoading();
    if (co_await begin()) co_return;
    const std::string& name = Owner()->Name();
    co_await SceneManager::Instance()->Arrival(name.substr(0, name.rfind("Controller")));
    leave();
}

void BodyScreen::leave() { SceneManager::Instance()->RequestScene(SceneManager::Action::Back); }

}    // namespace Qm
