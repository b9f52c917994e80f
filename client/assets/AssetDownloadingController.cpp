/*
 * Merges the progress of a batch of downloads into one percentage on a slider and a text.
 * BeginRequest gives each download a slot and shows the bar, OnProgress fills the slots, and
 * OnRemove counts the downloads that have ended. OnUpdate compares that count with the slots,
 * holds the full bar for a moment and then clears everything, which makes room for the next batch.
 */
#include "client/assets/AssetDownloadingController.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

#include <numeric>

STORED(AssetDownloadingController, rootCanvasGroup, slider, progressText, viewObj)

constexpr int COMPLETE_FRAMES = 10;                // that the full bar stays

float AssetDownloadingController::Progress() const {
    return _progress.empty() ? 0 : std::accumulate(_progress.begin(), _progress.end(), 0.f) / float(_progress.size());
}

void AssetDownloadingController::OnUpdate() {
    if (_state == State::Shown) {
        // Completion follows the count of ended downloads, not their progress, so one that stopped
        // halfway can't hold the bar back. A batch of 0 is complete at once.
        const bool isComplete = _ended >= int(_progress.size());
        showPercent(isComplete ? 100 : int(Progress() * 100));
        if (isComplete) changeState(State::NotRequest);
    } else if (_state == State::NotRequest && _stateFrames > COMPLETE_FRAMES) {
        return OnClear(false);
    }
    ++_stateFrames;
}

void AssetDownloadingController::changeState(State state) {
    _state = state;
    _stateFrames = 0;
}

void AssetDownloadingController::show(bool on) {
    if (rootCanvasGroup) rootCanvasGroup->SetAlpha(on ? 1 : 0);
    if (viewObj) viewObj->SetActive(on);
}

void AssetDownloadingController::showPercent(int percent) {
    if (slider) slider->SetShare(float(percent) / 100);
    if (progressText) progressText->SetText(std::to_string(percent) + "%");
}

void AssetDownloadingController::BeginRequest(int count) {
    if (_state != State::WaitRequest) return;
    _progress.assign(std::size_t(count), 0);
    _ended = _nextIndex = 0;
    changeState(State::Shown);
    showPercent(0);
    show(true);
}

// A batch that was cleared away may still report. It has no places here any more.
void AssetDownloadingController::OnRemove() {
    if (_state == State::Shown) ++_ended;
}

void AssetDownloadingController::OnProgress(int index, float progress) {
    // After OnClear there are no slots, so a late report is dropped here.
    if (index < int(_progress.size())) _progress[std::size_t(index)] = progress;
}

void AssetDownloadingController::OnClear(bool enable) {
    _progress.clear();
    _ended = _nextIndex = 0;
    changeState(State::WaitRequest);
    if (!enable) show(false);
}
