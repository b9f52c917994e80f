/*
 * Brings up the download screen: sets the background, loads the body into _root and starts it with
 * Setup. The menu bars go off when the scene begins to appear.
 */
#include "client/boot/BulkDownloadController.h"

#include "client/boot/BulkDownloadBaseObj.h"
#include "client/framework/scene/ScreenBody.h"
#include "client/framework/scene/TransitionLeader.h"
#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/MenuManager.h"

using namespace Qm;

STORED(BulkDownloadController, _root)
MESSAGES(BulkDownloadController, OnAppearSceneStart)

constexpr char BUNDLE_PATH[] = "qm/misc/bulkdownload/qm_misc_bulkdownload";

Routine BulkDownloadController::start() {
    // Held to the end of the routine, so the loading lasts until the body is set up.
    const auto loading = Owner()->Get<TransitionLeader>()->TakeLoading();
    BgManager::Instance()->SetBg(BgManager::Id::Basic2, true);
    _base = co_await ScreenBody<BulkDownloadBaseObj>(_root, BUNDLE_PATH, "BulkDownloadBaseObj");
    if (_base) _base->Setup();
}

void BulkDownloadController::OnAppearSceneStart() {
    MenuManager::Instance()->SetBarsActive(false);
}
