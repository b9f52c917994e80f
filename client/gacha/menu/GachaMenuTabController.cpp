/*
 * Waits for its own scene to arrive before it requests the next one: back, or ahead to the menu
 * with the tab in the option "tab_id".
 */
#include "client/gacha/menu/GachaMenuTabController.h"

#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"

using namespace Qm;

STORED(GachaMenuTabController)

Routine GachaMenuTabController::lead() {
    const auto scenes = SceneManager::Instance();
    const bool isBack = scenes->GetPrevAction() == SceneManager::Action::Back;
    co_await scenes->Arrival(SceneNames::kGachaMenuTab);
    if (isBack) scenes->RequestScene(SceneManager::Action::Back);
    else scenes->RequestScene(SceneManager::Action::Ahead, SceneNames::kGachaMenu, {}, {{{"tab_id", 2}}});
}
