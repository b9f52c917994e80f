#include "client/boot/BulkDownloadBaseObj.h"

#include "client/assets/Assets.h"
#include "client/assets/DownloadTask.h"
#include "client/boot/BulkDownload.h"
#include "client/boot/LocalSaveData.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/FadeManager.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/modes/FriendBattle.h"
#include "client/options/Options.h"
#include "client/platform/Platform.h"
#include "client/sound/Sound.h"
#include "engine/asset/TextAsset.h"
#include "engine/device/Files.h"
#include "engine/effect/MovieDisplay.h"
#include "engine/text/Format.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

#include <cmath>

using namespace Qm;

STORED(BulkDownloadBaseObj, _gaugeRoot, _downloadingRoot, _downloadedRoot, _skipButtonRoot, _gaugeBar, _perText, _dispVideo)
HANDLERS(BulkDownloadBaseObj, OnSkipButtonClicked)

namespace {

constexpr char BUNDLE_PATH[] = "qm/misc/bulkdownload/qm_misc_bindt", ASSET_BASE[] = "bindt", LOCAL_NAME[] = "_miscbindt";
constexpr double BEFORE_WAIT = 1.5, AFTER_WAIT = 2, UNCOVER_SEC = 0.5;

std::filesystem::path movieFile() { return Files::CacheFolder / LOCAL_NAME; }

}    // namespace

void BulkDownloadBaseObj::OnCreated() {
    player()->SetEnabled(false);
    _dispVideo->SetEnabled(false);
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
    if (std::exchange(_skipRequest, true)) return;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
}

std::string BulkDownloadBaseObj::Percent(float rate) {
    return Format("{0:d}%", rate >= 1 ? 100 : int(std::nearbyint(rate * 100)));
}

void BulkDownloadBaseObj::updateGauge(float rate) {
    if (_gaugeRoot->IsOn()) _gaugeBar->SetValue(std::clamp(rate, 0.f, 1.f));
    if (_downloadingRoot->IsOn()) _perText->SetText(Percent(rate));
}

Routine BulkDownloadBaseObj::downloadProc() {
    co_await movieProc();
    if (BulkDownload::MovieOnlyMode) co_await Seconds(BEFORE_WAIT);
    else co_await loadAll();
    _skipRequest = false;
    _skipButtonRoot->SetActive(true);
    co_await Until([this] { return _skipRequest; });
    if (_task) _task->Dispose();
    disposeMovie();
    co_await leave();
}

Routine BulkDownloadBaseObj::loadAll() {
    _gaugeRoot->SetActive(true);
    _downloadingRoot->SetActive(true);
    _task = DownloadTask::Create(DownloadTask::GetMasterBundleList(),
                                 {this, [this](Ref<DownloadTask> task) { updateGauge(task->LoadedRate()); }},
                                 {this, [this](Ref<DownloadTask>) { updateGauge(1); }});
    co_await Seconds(BEFORE_WAIT);
    _task->Run();
    co_await Until([this] { return !_task || !_task->IsBusy(); });
    co_await Seconds(AFTER_WAIT);
    _downloadingRoot->SetActive(false);
    _downloadedRoot->SetActive(true);
}

Routine BulkDownloadBaseObj::leave() {
    const auto scenes = SceneManager::Instance();
    if (std::exchange(BulkDownload::DebugBackScene, false) && Device::IsDevelopmentBuild)
        co_return scenes->RequestScene(SceneManager::Action::Back);
    co_await TutorialDataManager::setTutorialFlags(TutorialDataManager::TUTORIAL_FLAGS::FLAG3);
    scenes->RequestScene(SceneManager::Action::Reset, co_await FBDataManager::CheckInviteCode(SceneNames::kLoginBonusAgent));
}

Ref<MoviePlayer> BulkDownloadBaseObj::player() const { return _dispVideo->Owner()->Get<MoviePlayer>(); }

// Without its movie the screen does all else as ever.
Routine BulkDownloadBaseObj::movieProc() {
    const bool hasMovie = co_await fetchMovie();
    SoundManager::StopBgm();
    co_await NextFrame;
    co_await Until([] { return !SoundManager::IsBgmPlaying(); });
    FadeManager::FadeIn(UNCOVER_SEC);
    if (hasMovie) playMovie();
}

Answer<bool> BulkDownloadBaseObj::fetchMovie() {
    const auto spinner = SpinnerManager::Take();
    const auto movie = co_await Assets::Load<TextAsset>(BUNDLE_PATH, ASSET_BASE);
    Log("MoviePath:" + movieFile().string());
    if (!movie || movie->Bytes.empty()) co_return false;
    try {
        Files::Write(movieFile(), movie->Bytes);
    } catch (const std::exception& error) {
        Log(std::string("the movie can't be written: ") + error.what());
        co_return false;
    }
    co_return true;
}

void BulkDownloadBaseObj::playMovie() {
    _moviePlay = true;
    player()->OnReport.Add({this, &BulkDownloadBaseObj::onMovieReport});
    Log(Format("Movie Open option-value Volume=[{0:f3}] Mute=[{1}]", LocalSaveData::LoadMovieVolume(), LocalSaveData::LoadMovieMute()));
    player()->Open(movieFile().string());
    player()->SetEnabled(true);
}

void BulkDownloadBaseObj::onMovieReport(MoviePlayer::Report report) {
    Log(Format("Movie Event Type=[{0}]", int(report)));
    switch (report) {
        case MoviePlayer::Report::METADATA_READY:
            player()->SetVolume(LocalSaveData::LoadMovieVolume());
            player()->SetMute(LocalSaveData::LoadMovieMute());
            break;
        case MoviePlayer::Report::FIRST_FRAME_READY: _dispVideo->SetEnabled(true); break;
        case MoviePlayer::Report::FINISHED: player()->Open(movieFile().string()); break;    // the player may take longer
        case MoviePlayer::Report::FAILED: stopMovie(); break;
    }
}

void BulkDownloadBaseObj::stopMovie() {
    if (!std::exchange(_moviePlay, false)) return;
    player()->Close();
    player()->SetEnabled(false);
    _dispVideo->SetEnabled(false);
}

void BulkDownloadBaseObj::disposeMovie() {
    stopMovie();
    std::error_code ignored;
    std::filesystem::remove(movieFile(), ignored);
}
