/*
 * Runs the download screen from the movie to the next scene. Setup starts downloadProc, which
 * uncovers the screen with its movie, loads the bundles or just waits, and then shows the skip
 * button. The tap reaches the routine through _skipRequest, and leave chooses where to go. The
 * task reports to updateGauge meanwhile.
 */
#include "client/boot/BulkDownloadBaseObj.h"

#include "client/assets/DownloadTask.h"
#include "client/boot/BulkDownload.h"
#include "client/common/widgets/moving/BundleMovie.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/FadeManager.h"
#include "client/modes/friends/FriendBattle.h"
#include "client/options/TutorialDataManager.h"
#include "client/platform/Platform.h"
#include "client/sound/Sound.h"
#include "engine/text/Format.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

#include <cmath>

using namespace Qm;

STORED(BulkDownloadBaseObj, _gaugeRoot, _downloadingRoot, _downloadedRoot, _skipButtonRoot, _gaugeBar, _perText, _dispVideo)
HANDLERS(BulkDownloadBaseObj, OnSkipButtonClicked)

namespace {

constexpr char BUNDLE_PATH[] = "qm/misc/bulkdownload/qm_misc_bindt", ASSET_BASE[] = "bindt";
constexpr double BEFORE_WAIT = 1.5, AFTER_WAIT = 2, UNCOVER_SEC = 0.5;

}    // namespace

void BulkDownloadBaseObj::OnCreated() {
    hideGroups();
}

void BulkDownloadBaseObj::OnDestroyed() {
    if (_task) _task->Dispose();
}

void BulkDownloadBaseObj::hideGroups() {
    for (auto group : {_gaugeRoot, _downloadingRoot, _downloadedRoot, _skipButtonRoot}) group->SetActive(false);
}

void BulkDownloadBaseObj::Setup() {
    _skipRequest = false;
    hideGroups();
    _gaugeBar->SetValue(0);
    Start(downloadProc());
}

void BulkDownloadBaseObj::OnSkipButtonClicked() {
    // Only the first tap counts, until the flag is cleared; further ones make no sound either.
    if (std::exchange(_skipRequest, true)) return;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
}

std::string BulkDownloadBaseObj::Percent(float rate) {
    // Rounded to whole numbers: 0.426 gives "43%". From 1 on it stays at "100%".
    return Format("{0:d}%", rate >= 1 ? 100 : int(std::nearbyint(rate * 100)));
}

void BulkDownloadBaseObj::updateGauge(float rate) {
    // The gauge takes values from 0 to 1, so the rate is cut to that range. Bar and text are each
    // left alone while their group is hidden.
    if (_gaugeRoot->IsOn()) _gaugeBar->SetValue(std::clamp(rate, 0.f, 1.f));
    if (_downloadingRoot->IsOn()) _perText->SetText(Percent(rate));
}

Routine BulkDownloadBaseObj::downloadProc() {
    co_await movieProc();
    if (BulkDownload::MovieOnlyMode) co_await Seconds(BEFORE_WAIT);
    else co_await loadAll();
    // Cleared right before the button appears, so that the wait below needs a tap made from now
    // on.
    _skipRequest = false;
    _skipButtonRoot->SetActive(true);
    co_await Until([this] { return _skipRequest; });
    // There is no task when only the movie was wanted.
    if (_task) _task->Dispose();
    _dispVideo->Dispose();
    co_await leave();
}

Routine BulkDownloadBaseObj::loadAll() {
    _gaugeRoot->SetActive(true);
    _downloadingRoot->SetActive(true);
    _task = DownloadTask::Create(DownloadTask::GetMasterBundleList(),
                                 {this, [this](Ref<DownloadTask> task) { updateGauge(task->LoadedRate()); }},
                                 {this, [this](Ref<DownloadTask>) { updateGauge(1); }});
    // The task is created but not yet run, so the gauge stands at 0 for a moment.
    co_await Seconds(BEFORE_WAIT);
    _task->Run();
    co_await Until([this] { return !_task || !_task->IsBusy(); });
    co_await Seconds(AFTER_WAIT);
    _downloadingRoot->SetActive(false);
    _downloadedRoot->SetActive(true);
}

Routine BulkDownloadBaseObj::leave() {
    const auto scenes = SceneManager::Instance();
    // The wish to go back is used up even in a build that doesn't follow it.
    if (std::exchange(BulkDownload::DebugBackScene, false) && Device::IsDevelopmentBuild)
        co_return scenes->RequestScene(SceneManager::Action::Back);
    // The flag is dealt with before the scene is asked for. The invite check then names the scene,
    // with the login bonus as its argument.
    co_await TutorialDataManager::setTutorialFlags(TutorialDataManager::TUTORIAL_FLAGS::FLAG3);
    scenes->RequestScene(SceneManager::Action::Reset, co_await FBDataManager::CheckInviteCode(SceneNames::kLoginBonusAgent));
}

// Without its movie the screen does all else as ever.
Routine BulkDownloadBaseObj::movieProc() {
    const bool hasMovie = co_await _dispVideo->Fetch(BUNDLE_PATH, ASSET_BASE);
    SoundManager::StopBgm();
    co_await NextFrame;
    // The screen is uncovered only when the music has ended, so the movie doesn't start over it.
    co_await Until([] { return !SoundManager::IsBgmPlaying(); });
    FadeManager::FadeIn(UNCOVER_SEC);
    if (hasMovie) _dispVideo->Play(true);    // the download may take longer
}
