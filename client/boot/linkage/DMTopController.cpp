/*
 * Puts the linkage body on the basic background, and shows the menu bars without letting them be
 * used from the start of the screen's appearance until it has gone.
 */
#include "client/boot/linkage/DMTopController.h"

#include "client/boot/linkage/DMTopBaseObj.h"
#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/MenuManager.h"

using namespace Qm;

STORED(DMTopController)
MESSAGES(DMTopController, OnAppearSceneStart, OnDisappearSceneEnd)

constexpr char BUNDLE_PATH[] = "qm/menu/menu_datalinkage/qm_menu_datalinkage", BASE_ASSET[] = "DMTopBaseObj";

Answer<bool> DMTopController::begin() {
    BgManager::Instance()->SetBg(BgManager::Id::Basic);
    _base = co_await ScreenBody<DMTopBaseObj>(_root, BUNDLE_PATH, BASE_ASSET);
    // If the body didn't load, Setup is skipped and begin answers false.
    if (_base) _base->Setup();
    co_return bool(_base);
}

void DMTopController::OnAppearSceneStart() {
    MenuManager::Instance()->SetBarsActive(true);
    MenuManager::Instance()->SetInteractable(false);
}

void DMTopController::OnDisappearSceneEnd() { MenuManager::Instance()->SetInteractable(true); }
