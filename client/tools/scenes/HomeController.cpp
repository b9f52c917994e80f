/*
 * Turns clicks into requests to the scene manager: menu buttons go Ahead to a scene by its name,
 * while the back button calls the back key's handler, so both end in the same Reset to
 * kSceneSelecter.
 */
#include "client/tools/scenes/HomeController.h"

#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/MenuManager.h"

using Qm::SceneManager;

STORED(HomeController)
HANDLERS(HomeController, OnMatchMenuButtonClicked, OnCardMenuButtonClicked, OnGachaMenuButtonClicked, OnShopMenuButtonClicked, OnOtherMenuButtonClicked,
         OnBackButtonClicked)
MESSAGES(HomeController, OnAppearSceneStart)

void HomeController::changeNextScene(const char* sceneName) { SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, sceneName); }
void HomeController::OnBackKeyRecieved() { SceneManager::Instance()->RequestScene(SceneManager::Action::Reset, Qm::SceneNames::kSceneSelecter); }

void HomeController::OnAppearSceneStart() { Qm::MenuManager::Instance()->SetBarsActive(true); }
