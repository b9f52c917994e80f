#include "client/boot/linkage/DMTopController.h"

#include "client/boot/linkage/DMTopBaseObj.h"
#include "client/framework/scene/ScreenBody.h"
#include "client/framework/scene/TransitionLeader.h"
#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/MenuManager.h"

using namespace Qm;

STORED(DMTopController, _root)
MESSAGES(DMTopController, OnAppearSceneStart, OnDisappearSceneEnd)

constexpr char BUNDLE_PATH[] = "qm/menu/menu_datalinkage/qm_menu_datalinkage", BASE_ASSET[] = "DMTopBaseObj";

Routine DMTopController::start() {
    const auto loading = Owner()->Get<TransitionLeader>()->TakeLoading();
    BgManager::Instance()->SetBg(BgManager::Id::Basic);
    _base = co_await ScreenBody<DMTopBaseObj>(_root, BUNDLE_PATH, BASE_ASSET);
    if (_base) _base->Setup();
}

void DMTopController::OnAppearSceneStart() {
    MenuManager::Instance()->SetHeaderActive(true);
    MenuManager::Instance()->SetFooterActive(true);
    MenuManager::Instance()->SetInteractable(false);
}

void DMTopController::OnDisappearSceneEnd() { MenuManager::Instance()->SetInteractable(true); }
