/*
 * Walks through a list of bundles in a coroutine and loads each without taking an asset from it,
 * adding up sizes for the progress. Create fills in the list and the reports, and nothing is
 * loaded until Run. Pause and cancel are flags that the loop looks at between two bundles.
 */
#include "client/assets/DownloadTask.h"

#include "client/assets/AssetBundleManager.h"
#include "client/assets/Assets.h"
#include "client/framework/scene/ResidentManager.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Loading.h"

namespace Qm {

STORED(DownloadTask)

std::vector<DownloadTask::DownloadBundleElm> DownloadTask::GetMasterBundleList() {
    std::vector<DownloadBundleElm> list;
    for (auto bundle : MasterData::LoadBundles) list.push_back({std::string(bundle.Name()), bundle.Size()});
    return list;
}

std::uint64_t DownloadTask::GetTotalUncachedBundleSize() {
    std::uint64_t size = 0;
    for (auto& bundle : GetMasterBundleList())
        if (!AssetBundles::AssetBundleManager::Instance()->IsCached(bundle.path)) size += bundle.size;
    return size;
}

Ref<DownloadTask> DownloadTask::Create(std::vector<DownloadBundleElm> list, Report onDownload, Report onComplete) {
    const auto task = NewObject("DownloadTaskObj", ResidentManager::Instance()->Owner())->Add<DownloadTask>();
    for (auto& bundle : list) task->_totalSize += bundle.size;
    task->_list = std::move(list);
    task->_onDownload = std::move(onDownload);
    task->_onComplete = std::move(onComplete);
    return task;
}

void DownloadTask::Run() {
    // A second call does nothing: a task runs once, also after it was cancelled.
    if (!std::exchange(_start, true)) Start(run());
}

Routine DownloadTask::run() {
    auto busy = _busy.Take();
    for (const auto& bundle : _list) {
        // A cancel ends the wait too, otherwise a paused task could never finish.
        co_await Until([this] { return !_pause || _cancel; });
        if (_cancel) break;
        co_await Assets::LoadAsset(bundle.path, "", "");    // the bundle is all that's wanted
        // Counts a failed bundle as well, so the rate still reaches 1 at the end of the list.
        _loadedSize += bundle.size;
        _onDownload(this);
    }
    // Given back before the last report, so that its receiver finds IsBusy false.
    busy = {};
    _onComplete(this);
}

void DownloadTask::Dispose() { Destroy(Owner()); }

float DownloadTask::LoadedRate() const { return _totalSize ? std::min(1.f, float(double(_loadedSize) / double(_totalSize))) : 0; }

}    // namespace Qm
