// Fetches bundles ahead of their use, one after another, into the download cache. Its owner ends it with Dispose.
#pragma once

#include "client/Client.h"

#include <vector>

namespace Qm {

class DownloadTask : public Component {
    COMPONENT(DownloadTask, Component)

public:
    struct DownloadBundleElm {
        std::string path;
        std::uint64_t size = 0;                        // in bytes
    };
    using Report = Callback<Ref<DownloadTask>>;

    static std::vector<DownloadBundleElm> GetMasterBundleList();    // all that the server offers
    static std::uint64_t GetTotalUncachedBundleSize();              // what is still missing of it

    // Reports once for each bundle, and when it has ended, also when it was cancelled.
    static Ref<DownloadTask> Create(std::vector<DownloadBundleElm> list, Report onDownload, Report onComplete);
    void Run();
    void SetPause(bool pause) { _pause = pause; }      // before the next bundle
    bool IsPaused() const { return _pause; }
    void Cancel() { _cancel = true; }                  // after the present bundle
    bool IsCanceled() const { return _cancel; }
    void Dispose();

    bool IsBusy() const { return !_busy.IsFree(); }
    std::uint64_t TotalSize() const { return _totalSize; }
    std::uint64_t LoadedSize() const { return _loadedSize; }
    float LoadedRate() const;                          // 0 to 1

private:
    std::vector<DownloadBundleElm> _list;
    Report _onDownload, _onComplete;
    bool _start = false, _pause = false, _cancel = false;
    Counted _busy;                                     // free again also if a report fails
    std::uint64_t _loadedSize = 0, _totalSize = 0;

    Routine run();
};

}    // namespace Qm
