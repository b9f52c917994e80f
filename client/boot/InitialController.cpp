/*
 * Leads from a covered screen to the title in one long routine, initializeProc. It first sets back
 * what an earlier round has left, then asks the server for its addresses and the build number, and
 * then starts the bundles and loads the master data with them. A notice may be shown alongside,
 * and the routine waits for it before it leaves. A failed command ends the routine, and the
 * request's own dialog takes over.
 */
#include "client/boot/InitialController.h"

#include "client/assets/AsBundleManager.h"
#include "client/assets/DownloadingViewManager.h"
#include "client/framework/StartingOver.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/FadeManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/master/MasterData.h"
#include "client/net/Net.h"
#include "client/net/ServerUrl.h"
#include "client/net/commands/Account.h"
#include "client/net/commands/Systems.h"
#include "client/platform/Platform.h"
#include "client/sound/SoundManager.h"
#include "client/storage/ConfigManager.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Systems.h"

using namespace Qm;

STORED(InitialController, _noticeRootObj)
HANDLERS(InitialController, OnTouchScreen)
MESSAGES(InitialController, OnAppearSceneStart)
STORED(InitialRedirectController)

namespace {

constexpr double NOTICE_DISP_SEC = 3, NOTICE_AFTER_SEC = 0.5;

// Held from the first start of this run on, so that no screen waits for them.
constexpr const char* PREFETCHED[] = {"qm/menu/menu_common", "qm/menu/match/common/menu_match_common"};

// These two outlive the scene, as this screen comes again with each restart. The notice is thus
// shown at most once in a run.
bool noticeDisped = false;
bool hasPrefetched = false;

// The value itself is not used; it is there so that the function is joined before the game begins.
// Taking the flag back makes sure that bundles are unloaded only if prefetchAssetBundles has
// loaded them.
[[maybe_unused]] const bool JOINED = StartingOver::Join(StartingOver::SHOWN, [] {
    if (!std::exchange(hasPrefetched, false)) return;
    for (auto bundle : PREFETCHED) AsBundleManager::UnloadAssetBundle(bundle);
});

// The screen can't go on without the reply. A failed command has been told to the player, whose "retry" the request itself
// follows; any other button leads to a new start.
template <class T>
Answer<bool> ask(T command) {
    const Net::CommandResult reply = co_await Net::Request(command);
    co_return !reply.HasError;
}

}    // namespace

void InitialController::OnCreated() {
    if (_noticeRootObj) _noticeRootObj->SetActive(false);
}

void InitialController::OnAppearSceneStart() {
    // The fades of this screen are black. The colour is set back just before the title is asked
    // for.
    FadeManager::SetFadeColor({0, 0, 0});
    FadeManager::FadeOut(0.5);
    Start(initializeProc());
}

Routine InitialController::initializeProc() {
    co_await NextFrame;
    co_await Until([] { return !FadeManager::IsFade(); });
    BgManager::Instance()->SetBg(BgManager::Id::EmptyBlack);
    co_await NextFrame;
    // Comes after the screen is covered and before anything is loaded anew. Later, it would undo
    // the work of the steps below.
    StartingOver::Reset();
    auto spinner = SpinnerManager::Take(SpinnerManager::PosType::RightBottom);
    co_await Until([] { return !SoundManager::IsBgmPlaying(); });
    SoundManager::ClearBgmLabel();
    co_await Until([] { return !SoundManager::IsClearedBusy(); });
    co_await Net::Idle();    // with what the screen before has sent

    MasterData::Init();
    co_await MasterData::LoadPre();
    WorkData::Work::Init();
    // Emptied before the server is asked for its addresses, so that none from an earlier round
    // remains.
    Net::ServerUrl::Set({});
    if (!co_await ask(Net::Account::GetServerURL{.host_version = Device::ENGINE_VERSION})) co_return;
    const bool useProgress = WorkData::Work::Systems().UseDownloadingProgress();
    co_await waitForCache();

    Running notice;
    // Runs beside the loading and doesn't hold it up. The country is checked first, so the flag is
    // used up only where the notice is due.
    if (Net::ServerUrl::IsJPN() && !std::exchange(noticeDisped, true)) notice = Start(dispNoticeProc());
    FadeManager::FadeIn(0);
    if (!co_await ask(Net::Systems::GetBundleBuildNo{.Platform = "Android"})) co_return;
    // Has to come before the bundles and the master data, so that they are loaded with the
    // language already chosen.
    chooseLanguage();
    co_await startBundles();
    co_await MasterData::Load();
    co_await DownloadingViewManager::Instance()->SetUp();
    DownloadingViewManager::Instance()->ShowBar(useProgress);
    prefetchAssetBundles();
    MenuManager::Instance()->Setup();
    SpinnerManager::Instance()->Setup();

    spinner = {};
    const bool hasNotice = bool(notice);
    // If the loading was quicker, this waits for the rest of the notice.
    co_await notice;                               // it leaves the screen covered
    // After a notice the screen is covered already, so no time is spent on a second fade.
    FadeManager::FadeOut(hasNotice ? 0 : 0.5);
    co_await Until([] { return !FadeManager::IsFade(); });
    FadeManager::SetFadeColor(Color());
    SceneManager::Instance()->RequestScene(SceneManager::Action::Reset, ConfigManager::Dev().IsSceneSelecterStart ? SceneNames::kSceneSelecter : SceneNames::kTitle);
}

void InitialController::prefetchAssetBundles() {
    hasPrefetched = true;
    for (auto bundle : PREFETCHED) AsBundleManager::LoadBundleAsync(bundle);
}

// The cache here is ready as soon as there is one, so the server's limit is never reached.
Routine InitialController::waitForCache() {
    if (!WorkData::Work::Systems().IsWaitingForCachingReady()) co_return;
    Log("waiting for Caching.ready");
}

// New players whose device writes simplified Chinese begin with it where the server offers it.
void InitialController::chooseLanguage() {
    // The mark of a new player is used up only where the server offers the language; elsewhere the
    // first check fails and the mark stays. Other locales, such as "zh_TW", leave the language as
    // it is.
    if (!WorkData::Work::Systems().IsChineseSimplified() || !std::exchange(LocalSaveData::isNewUser, false)) return;
    const std::string locale = Device::Locale();
    if (locale == "zh" || locale == "zh_CN" || locale == "zh_SG") LocalSaveData::SaveLanguage(LocalSaveData::LANGUAGE::CHS);
}

Routine InitialController::startBundles() {
    const auto bundles = AsBundleManager::Instance();
    const auto systems = WorkData::Work::Systems();
    // An earlier start of the bundles has to end first. Address and build number must then both be
    // set before StartUp, which works with them.
    co_await Until([bundles] { return !bundles->IsExec(); });
    // Either the server or the developers' switch can choose the CDN.
    bundles->SetAssetBundleURL((systems.UseCdn() || ConfigManager::Dev().AssetBundleCdnEnabled ? Net::ServerUrl::AssetCdn : Net::ServerUrl::Asset).value_or(""));
    bundles->SetBundleBuildNo(systems.BundleBuildNo());
    bundles->StartUp();
    co_await Until([bundles] { return bundles->IsDone(); });
}

// A tap ends it early.
Routine InitialController::dispNoticeProc() {
    if (!_noticeRootObj) co_return;
    _noticeRootObj->SetActive(true);
    // A tap from before the notice must not end it.
    _touchScreen = false;
    for (double left = NOTICE_DISP_SEC; left > 0 && !_touchScreen; left -= World::Delta()) co_await NextFrame;
    // The notice is hidden only when the screen is covered, so the player doesn't see it vanish.
    // The screen stays covered for initializeProc.
    FadeManager::FadeOut(0.5);
    co_await Until([] { return !FadeManager::IsFade(); });
    _noticeRootObj->SetActive(false);
    co_await Seconds(NOTICE_AFTER_SEC);
}

void InitialRedirectController::OnStart() {
    SceneManager::Instance()->RequestScene(SceneManager::Action::Reset, SceneNames::kInitial);
}
