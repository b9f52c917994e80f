// The half of the spinner manager that shows one tip after another until it is told to stop.
#include "client/assets/Assets.h"
#include "client/framework/ui/CanvasSetupManager.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/framework/ui/TipsWindow.h"
#include "engine/object/Log.h"

namespace Qm {

void SpinnerManager::Setup() {
    // One loop serves all lists until tipsReset; after that Setup must start it again before tips
    // can show.
    if (!_tipsLoop) _tipsLoop = Start(tipsLoop());
}

void SpinnerManager::StartTips(std::vector<std::uint32_t> tipsIds) {
    if (TipsBusy()) {
        LogAs(Severity::ERROR, "Tips再生中に重ねてTips表示の要求がありましたので無視する");
        return;
    }
    _tipsList = std::move(tipsIds);
    _tipsStopRequest = false;
}

// Only asks: the loop empties the list once the window has closed, and until then TipsBusy stays
// true.
void SpinnerManager::StopTips() { _tipsStopRequest = TipsBusy(); }

Routine SpinnerManager::tipsLoop() {
    const auto blueprint = co_await Assets::LoadBlueprint("qm/menu/menu_common", "TipsWindow");
    if (!blueprint) co_return;
    _tipsWindow = Spawn(*blueprint, CanvasSetupManager::VisibleArea(CanvasManager::CANVAS_ID::Overlap))->Get<TipsWindow>();
    for (std::size_t index = 0;; ++index) {
        // A new list starts with its first tip. Within a list it goes round, so index 4 of 3 tips
        // shows the second.
        if (!TipsBusy()) index = 0;
        co_await Until([this] { return TipsBusy(); });
        _tipsWindow->Open(_tipsList[index % _tipsList.size()]);
        co_await Until([this] {
            if (_tipsStopRequest) _tipsWindow->Cancel();
            return !_tipsWindow->IsBusy();
        });
        if (std::exchange(_tipsStopRequest, false)) _tipsList.clear();
    }
}

void SpinnerManager::tipsReset() {
    (void)_tipsLoop.Stop();
    _tipsLoop = {};
    // Only now that the loop has been stopped, since it calls the window after each wait.
    if (_tipsWindow) Destroy(_tipsWindow->Owner());
    _tipsWindow = {};
    _tipsList.clear();
    _tipsStopRequest = false;
}

}    // namespace Qm
