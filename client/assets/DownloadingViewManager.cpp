/*
 * Builds the download bar from a blueprint that is itself downloaded, then registers its
 * controller as the display for later downloads.
 */
#include "client/assets/DownloadingViewManager.h"

#include "client/assets/AssetDownloadingController.h"
#include "client/assets/Assets.h"
#include "client/framework/ui/CanvasSetupManager.h"

namespace Qm {

STORED(DownloadingViewManager)

Routine DownloadingViewManager::SetUp() {
    const auto area = CanvasSetupManager::VisibleArea(CanvasManager::CANVAS_ID::Overlap);
    if (!area) co_return;
    // The display is a plain pointer to the old bar's controller, so it is taken away before that
    // bar is destroyed.
    AssetBundles::AssetBundleManager::SetLoadHandler(nullptr);
    Destroy(std::exchange(_bar, {}));
    const auto blueprint = co_await Assets::LoadBlueprint("qm/misc/downloadbar/qm_misc_downloadbar", "AssetDownloading");
    if (!blueprint) co_return;
    _bar = Spawn(*blueprint, area);
    const auto controller = _bar->Get<AssetDownloadingController>();
    // Puts the new bar into its idle, hidden state before downloads can reach it.
    controller->OnClear(false);
    AssetBundles::AssetBundleManager::SetLoadHandler(controller.Get());
}

void DownloadingViewManager::ShowBar(bool on) {
    if (_bar) _bar->SetActive(on);
}

}    // namespace Qm
