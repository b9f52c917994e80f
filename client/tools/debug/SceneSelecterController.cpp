/*
 * Runs the developers' start screen, which opens a scene picked from a list, starts the game,
 * signs in, and clears user data, a suspended match or cached bundles. The handlers act only while
 * _isBusy is free, and the routines they start hold it until they end, so that two actions don't
 * overlap. Steps that lose something are first asked about through isAgreed. Clearing the user
 * data and changing the language both end in leaveFor, which resets to the initial scene.
 */
#include "client/tools/debug/SceneSelecterController.h"

#include "client/assets/AssetBundleManager.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/FadeManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/net/Net.h"
#include "client/net/commands/Match.h"
#include "client/options/OptionSettings.h"
#include "client/platform/Platform.h"
#include "client/platform/PushManager.h"
#include "client/platform/PushNotification.h"
#include "client/sound/Sound.h"
#include "client/storage/LocalSaveData.h"
#include "client/storage/UserSaveData.h"
#include "client/tools/SignIn.h"
#include "client/tools/debug/DebugAutoPlayerController.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/asset/BundleCache.h"
#include "engine/asset/Bundles.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"

using namespace Qm;
using WorkData::Work;
using Tonvi::AudioManager::Play;
using TemplateType = DialogManager::TemplateType;

STORED(SceneSelecterController, dropdown, langSelect, userIdText, _suspendButton)
HANDLERS(SceneSelecterController, OnSceneSelect, OnLangSelect, OnGameStart, OnGetMyInfoClicked, OnUserIdClearButtonClicked,
         OnSuspendClearButtonClicked, OnCacheClearButtonClicked, OnAutoPlayClicked)

namespace {

constexpr double FADE_SEC = 0.5;

Answer<bool> isAgreed(std::string message, std::string title = {}, DialogManager::SizeType size = {}) {
    // Only the answer 1 counts as a yes; whatever else the dialog returns is taken as a no.
    co_return 1 == co_await DialogManager::Instance()->Ask({.message = std::move(message), .templ = TemplateType::NoYes, .title = std::move(title), .size = size});
}

}    // namespace

void SceneSelecterController::OnStart() {
    MenuManager::Instance()->SetBarsActive(false);
    BgManager::Instance()->SetBg(BgManager::Id::Basic2, true);
    FadeManager::FadeIn(FADE_SEC);
    setupUserId();
    setupLanguage();
    _suspendButton->SetInteractable(false);            // until the server has told of something
}

void SceneSelecterController::setupUserId() {
    const std::string player = UserSaveData::LoadPlayerId();
    // Without a stored player this tells that none is set. The user's number joins on a second
    // line only when signed in, as it is read from the work data.
    userIdText->SetText(player.empty() ? "未設定" : tools::IsSignedIn() ? player + "\n" + std::to_string(Work::User().UserId()) : player);
}

void SceneSelecterController::setupLanguage() {
    // A stored value below JPN is raised to it. The list counts from 0 and the languages from 1,
    // so language 3 is entry 2, and OnLangSelect adds the 1 again. nowLanguage has to be set
    // before SetValue, because langChangeProc compares with it to ignore a choice that changes
    // nothing.
    nowLanguage = std::max(LocalSaveData::LoadLanguage(), LANGUAGE::JPN);
    langSelect->SetValue(int(nowLanguage) - 1);        // to hear of it changes nothing
}

// ---- Ways out ------------------------------------------------------------------------------------------------------

Routine SceneSelecterController::leaveFor(std::string scene) {
    // Held until the scene has arrived. userIdClearProc and langChangeProc call this while they
    // have a hold of their own, so holds must be able to overlap.
    const auto busy = _isBusy.Take();
    SceneManager::Instance()->RequestScene(SceneManager::Action::Reset, scene);
    co_await SceneManager::Instance()->Arrival(scene);
}

void SceneSelecterController::OnSceneSelect() {
    if (!_isBusy.IsFree()) return;
    const std::string scene = dropdown->Options().at(std::size_t(dropdown->Value()));
    Log("OnSceneSelect callback(" + scene + ")");
    // Entries that begin with "---" only divide the list; picking one puts the list back to its
    // first entry and opens nothing.
    if (scene.starts_with("---")) return dropdown->SetValue(0);
    Play(SoundManager::SE_OK);
    SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu);
    Start(leaveFor(scene));
}

void SceneSelecterController::OnGameStart() {
    if (!_isBusy.IsFree()) return;
    FadeManager::StartFade({0, 0, 0}, 0);
    BgManager::Instance()->SetBg(BgManager::Id::EmptyBlack);
    Play(SoundManager::SE_OK);
    Start(leaveFor(SceneNames::kTitle));
}

void SceneSelecterController::OnAutoPlayClicked() {
    if (_isBusy.IsFree()) FindFirst<DebugAutoPlayerController>(Among::ALL)->Play();
}

void SceneSelecterController::OnBackKeyRecieved() {
    // While a message dialog is open the key does nothing here, so the question about quitting
    // isn't laid over another one.
    if (_isBusy.IsFree() && !DialogManager::Instance()->IsActiveMsgDialog()) Start(appQuitProc());
}

Routine SceneSelecterController::appQuitProc() {
    const auto busy = _isBusy.Take();
    if (co_await isAgreed("アプリケーションを終了してもよいですか？", "終了確認", DialogManager::SizeType::Small)) Device::Quit();
}

// ---- The account ---------------------------------------------------------------------------------------------------

void SceneSelecterController::OnGetMyInfoClicked() {
    if (_isBusy.IsFree()) Start(getMyInfoProc());
}

Routine SceneSelecterController::getMyInfoProc() {
    const auto busy = _isBusy.Take();
    const tools::SignedIn account = co_await tools::SignIn();
    _suspendButton->SetInteractable(account.isSuspended);
    // Comes after the sign-in, since only then can the text include the user's number.
    setupUserId();
}

void SceneSelecterController::OnUserIdClearButtonClicked() {
    if (_isBusy.IsFree()) Start(userIdClearProc());
}

Routine SceneSelecterController::userIdClearProc() {
    const auto busy = _isBusy.Take();
    if (!co_await isAgreed("ローカルデータを消去します。\n本当に構いませんか？")) co_return;
    // The stores are emptied before setupUserId reads the player again, so that the text on the
    // screen shows the new state while the scene changes.
    UserSaveData::ClearActiveUser();
    LocalSaveData::ClearData();
    PushManager::Reset();                              // nothing plans them again
    PushNotification::Instance()->LocalPushRemoveAll();
    setupUserId();
    co_await leaveFor(SceneNames::kInitial);
}

void SceneSelecterController::OnSuspendClearButtonClicked() {
    if (_isBusy.IsFree()) Start(suspendClearProc());
}

// The server forgets the match only if it has heard of its end.
Routine SceneSelecterController::suspendClearProc() {
    const auto busy = _isBusy.Take();
    if (!co_await isAgreed("中断データをクリアします。\n本当に構いませんか？")) co_return;
    const Net::CommandResult reply = co_await Net::Request(Net::Match::EndMatch{.Retired = true});
    setupUserId();
    // After an error the button keeps its state, so the request can be sent again.
    if (!reply.HasError) _suspendButton->SetInteractable(false);
}

// ---- The device ----------------------------------------------------------------------------------------------------

void SceneSelecterController::OnLangSelect() {
    if (_isBusy.IsFree()) Start(langChangeProc(LANGUAGE(langSelect->Value() + 1)));
}

Routine SceneSelecterController::langChangeProc(LANGUAGE language) {
    // Compared before the hold is taken: setting the list from code may arrive here as well, and
    // must neither ask nor block anything.
    if (language == nowLanguage) co_return;
    const auto busy = _isBusy.Take();
    const bool isWanted = co_await isAgreed("言語を変更するとリソースの更新が行われます\n変更してもよろしいですか?", "言語変更");
    // The order of the tests matters. After a no, nothing is sent; when not signed in, the change
    // stays on the device; when signed in, the server must accept it first. A failure puts the
    // list back to the language still in use, and nothing is saved.
    if (!isWanted || (tools::IsSignedIn() && !co_await Options::Send([language](auto& all) { all.LanguageText = std::int32_t(language); }))) {
        setupLanguage();
        co_return;
    }
    LocalSaveData::SaveLanguage(language);
    setupLanguage();
    co_await leaveFor(SceneNames::kInitial);
}

void SceneSelecterController::OnCacheClearButtonClicked() {
    if (_isBusy.IsFree()) Start(cacheClearProc());
}

Routine SceneSelecterController::cacheClearProc() {
    const auto busy = _isBusy.Take();
    if (!co_await isAgreed("キャッシュをクリアします。\n本当に構いませんか？")) co_return;
    const auto manager = AssetBundles::AssetBundleManager::Instance();
    for (const auto& bundle : Bundles::All())          // what stays in memory would not be downloaded again
        for (const std::string name(bundle->Name()); manager->GetLoadedAssetBundle(name);) manager->UnloadAssetBundle(name);
    const bool isCleared = BundleCache::Clear();
    co_await DialogManager::Instance()->Ask({.message = isCleared ? "キャッシュのクリアが完了しました" : "キャッシュのクリアに失敗しました"});
}
