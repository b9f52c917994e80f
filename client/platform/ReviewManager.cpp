/*
 * Opens the review dialog if the stored counts allow it and removes it when another scene is
 * requested. Show checks the conditions and starts the routine show, which loads the dialog if
 * there is none, opens it and waits for it to close. _Dialog is kept afterwards for the next time,
 * until onSceneRequested deletes it.
 */
#include "client/platform/ReviewManager.h"

#include "client/assets/Assets.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/ScreenBlock.h"
#include "client/framework/ui/CanvasManager.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/home/review/SRDialogAndroid.h"
#include "client/home/review/SRLocalDataManager.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Systems.h"

namespace Qm {

STORED(ReviewManager)

constexpr char BUNDLE_PATH_BASE[] = "qm/menu/review/menu_review", ASSET_DIALOG_ANDROID[] = "SRDialogAndroidObj";

void ReviewManager::OnStart() {
    SceneManager::Instance()->OnSceneRequested.Add(Callback<SceneManager::Action, ScenePath, ScenePath>(this, [this](auto&&...) { onSceneRequested(); }));
}

void ReviewManager::AddCnt(std::uint32_t count) { Review::SRLocalDataManager::AddCntNow(count); }

void ReviewManager::Show() {
    // IsBusy keeps a second call from starting another routine while the first one runs.
    if (IsBusy() || WorkData::Work::Systems().IsFalsedReviewFeatures() || !Review::SRLocalDataManager::IsDisp()) return;
    // This happens before the dialog is loaded, so it holds even if the loading fails.
    Review::SRLocalDataManager::UpdateCntReview(Review::SRLocalDataManager::GetCntNow());
    _showing = Start(show());
}

Routine ReviewManager::show() {
    // Both locals are held until the routine ends, also when it leaves early because the blueprint
    // is missing.
    const auto busy = _IsBusy.Take();
    const auto blocked = BlockScreens();
    if (!_Dialog) {
        // It ends with this block, before Open is called, which is asked for a spinner of its own.
        const auto spinner = SpinnerManager::Take();
        const auto blueprint = co_await Assets::LoadBlueprint(BUNDLE_PATH_BASE, ASSET_DIALOG_ANDROID);
        if (!blueprint) co_return;
        _Dialog = Spawn(*blueprint, CanvasManager::GetCanvas(CanvasManager::CANVAS_ID::Overlap))->Get<SRDialogAndroid>();
        co_await _Dialog->Init(false);
    }
    co_await _Dialog->Open({.showSpinner = true});
    // The reference is tested too, since the dialog may be gone before it was closed.
    co_await Until([this] { return !_Dialog || !_Dialog->IsOpen(); });
    co_await NextFrame;
}

// The question goes with the screen.
void ReviewManager::onSceneRequested() {
    (void)_showing.Stop();
    // The routine was stopped first because it uses _Dialog after its waits. With the reference
    // cleared, the next Show loads a new dialog.
    if (_Dialog) _Dialog->Delete();
    _Dialog = {};
}

}    // namespace Qm
