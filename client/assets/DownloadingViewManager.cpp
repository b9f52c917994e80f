#include "client/assets/DownloadingViewManager.h"

#include "client/assets/AssetDownloadingController.h"
#include "client/assets/Assets.h"
#include "client/framework/ui/CanvasManager.h"

namespace Qm {

STORED(DownloadingViewManager)

Routine DownloadingViewManager::SetUp() {
    const auto canvas = CanvasManager::GetCanvas(CanvasManager::CANVAS_ID::Overlap);
    const auto root = canvas ? canvas->Find("DownloadBarRoot") : nullptr;
    if (!root) co_return;
    AssetBundles::AssetBundleManager::SetLoadHandler(nullptr);
    Destroy(std::exchange(_bar, {}));
    const auto blueprint = co_await Assets::LoadBlueprint("qm/misc/downloadbar/qm_misc_downloadbar", "AssetDownloading");
    if (!blueprint) co_return;
    _bar = Spawn(*blueprint, root);
    const auto controller = _bar->Get<AssetDownloadingController>();
    controller->OnClear(false);
    AssetBundles::AssetBundleManager::SetLoadHandler(controller.Get());
}

void DownloadingViewManager::ShowBar(bool on) {
    if (_bar) _bar->SetActive(on);
}

}    // namespace Qm
