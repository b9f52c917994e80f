/*
 * Sets up the bundle loader for the client and stands between it and the player when downloads
 * fail. StartUp runs a routine that creates a new AssetBundleManager, waits for its manifests and
 * chooses the language, after which the static functions pass their requests on to that loader.
 * Failures come back through onDownloadError, which gathers them in _failed and opens one dialog
 * for them, in one form during the start and in another later. _through and _errorLock hold what
 * is to be passed over without asking. Loading needs StartUp first, because the loader is used
 * there without a check.
 */
#include "client/assets/AsBundleManager.h"

#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/net/ServerUrl.h"
#include "client/platform/Platform.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Systems.h"
#include "engine/asset/BundleRequest.h"
#include "engine/asset/TextAsset.h"
#include "engine/data/Json.h"

namespace Qm {

STORED(AsBundleManager)

using AssetBundles::AssetBundleManager;
using AssetBundles::ErrorAction;
using TextResources::GetBundleText;
using TextResources::GetText;

namespace {

// SetVariants compares this with the ending of the bundles' names, such as ".jpn".
constexpr char LANGUAGE[] = "jpn";                     // the variant of bundles that hold texts
// They are compared with the number that Ask returns, so the labels in both dialogs must keep this
// order.
constexpr int LEAVE = 0, RETRY = 1;                    // the buttons, in the order of all dialogs about the connection

}    // namespace

// ---- The start -----------------------------------------------------------------------------------------------------

void AsBundleManager::StartUp() {
    // Only a start that is still running blocks another one. After Done it may be called again and
    // builds everything anew.
    if (IsExec()) return;
    _through.clear();
    _failed.clear();
    // Set before the routine starts, because onDownloadError chooses the dialog by it.
    _state = State::Exec;
    Start(startUp());
}

Routine AsBundleManager::startUp() {
    // Whoever left for the title from askInGame comes here with the lock still on. Unless it is
    // opened, failures of the new start would be passed over without a question.
    _errorLock = false;
    // Stays empty without the CDN. The loader then takes the versions of bundles from the
    // manifests instead of from this list.
    std::optional<AssetBundleManager::BundleVer> versions;
    if (WorkData::Work::Systems().UseCdn()) {
        Log("アセットバンドルのCDN対応版を使用します。");
        versions = co_await loadVersions();
    }
    const auto loader = AssetBundleManager::Create(_baseUrl, std::move(versions), {this, &AsBundleManager::onDownloadError});
    co_await loader->LoadManifests();
    // Has to follow the manifests, since the names with variants are looked up in them.
    loader->SetVariants({LANGUAGE});
    _state = State::Done;
}

// Goes on asking the player until it is there; whoever quits ends the game.
Answer<std::optional<AssetBundleManager::BundleVer>> AsBundleManager::loadVersions() {
    // The build number is part of the name: number 12 asks for Android/bundleversion_v12 below the
    // CDN's address. That is why the version in the request can be the same for all.
    const std::string url = Net::ServerUrl::AssetCdn.value_or("") + "Android/bundleversion_v" + std::to_string(_bundleBuildNo);
    for (;;) {
        BundleRequest request(url, Hash128::Number(1));
        co_await Until([&] { return request.IsDone(); });
        // A bundle that did not arrive and one without the list in it are treated alike: both lead
        // to the question.
        if (const auto list = request.Bundle() ? request.Bundle()->Load<TextAsset>("BundleVer") : nullptr) {
            AssetBundleManager::BundleVer versions;
            Read(versions, ParseJson(list->Bytes));
            co_return versions;
        }
        // Shared because the dialog's callback and the wait both need it. Only Retry sets it.
        // After Quit it stays false, so this routine waits on while the game ends.
        const auto hasAnswered = std::make_shared<bool>(false);
        co_await askAtStart([hasAnswered](ErrorAction action) { *hasAnswered = action == ErrorAction::Retry; });
        co_await Until([hasAnswered] { return *hasAnswered; });
    }
}

// ---- Downloads that fail -------------------------------------------------------------------------------------------

// All that fail until the player has answered share the answer.
void AsBundleManager::onDownloadError(std::string bundle, Answer answer) {
    // The mark in _through is used up by the failure that it excuses, so the next failure of that
    // bundle is asked about unless it is marked again.
    if (_errorLock || _through.erase(bundle)) return answer(ErrorAction::Through);
    _failed.push_back(std::move(answer));
    // If three downloads fail, the first opens the dialog and the other two only join the list.
    if (_failed.size() > 1) return;
    // The list is emptied before the answers go out, so a failure that comes in during them starts
    // a new list with a dialog of its own.
    const Answer answerAll = [this](ErrorAction action) { for (auto& each : std::exchange(_failed, {})) each(action); };
    Start(IsExec() ? askAtStart(answerAll) : askInGame(answerAll));
}

Routine AsBundleManager::waitForOtherDialog() {
    co_await Until([] { return !DialogManager::Instance()->IsActiveMsgDialog(); });
}

// The static tables are not there yet, so texts and buttons are the built-in ones.
Routine AsBundleManager::askAtStart(Answer answer) {
    co_await NextFrame;
    co_await waitForOtherDialog();
    // Held while the dialog is open and given back before the answer is passed on.
    auto room = SpinnerManager::MakeRoom();
    const int button = co_await DialogManager::Instance()->Ask({
        .message = GetBundleText("_PRE_ERROR_DIALOG__MSG_STARTUP"),
        .labels = {GetBundleText("PRE_TXT_SYS__QUIT"), GetBundleText("PRE_TXT_SYS__RETRY")},
        .title = GetBundleText("_PRE_ERROR_DIALOG__TITLE_00001"),
        .backKey = RETRY,
        .size = DialogManager::SizeType::Small});
    room = {};
    // The back key counts as Retry too, so only the first button leaves.
    if (button != LEAVE) co_return answer(ErrorAction::Retry);
    // Locked before the answer goes out, so that downloads which fail until the end open no
    // further dialog.
    _errorLock = true;
    Device::Quit();
    answer(ErrorAction::Through);
}

Routine AsBundleManager::askInGame(Answer answer) {
    co_await waitForOtherDialog();
    // A table that fails while the tables are loading has no texts from them yet.
    const bool hasTexts = TextResources::IsExistKey("_ERROR_DIALOG__MSG_BUNDLE_DOWNLOAD");
    // One key decides for all the texts, so that the dialog does not mix the two sources.
    const auto text = [hasTexts](const char* key, const char* builtIn) { return hasTexts ? GetText(key) : GetBundleText(builtIn); };
    auto room = SpinnerManager::MakeRoom();
    const int button = co_await DialogManager::Instance()->Ask({
        .message = text("_ERROR_DIALOG__MSG_BUNDLE_DOWNLOAD", "_PRE_ERROR_DIALOG__MSG_STARTUP"),
        .labels = {text("TXT_SYS__TO_TITLE", "PRE_TXT_SYS__TO_TITLE"), text("TXT_SYS__RETRY", "PRE_TXT_SYS__RETRY")},
        .title = text("_ERROR_DIALOG__TITLE_NETWORK", "_PRE_ERROR_DIALOG__TITLE_00001"),
        .backKey = RETRY,
        .size = DialogManager::SizeType::Small});
    room = {};
    if (button != LEAVE) co_return answer(ErrorAction::Retry);
    _errorLock = true;
    const auto scenes = SceneManager::Instance();
    scenes->RequestScene(SceneManager::Action::Reset, SceneNames::kInitial, {}, {}, true);
    answer(ErrorAction::Through);
    // The lock stays on during the change of scene. If it ends at the initial scene, startUp opens
    // the lock. If it ends elsewhere no new start follows from here, so it is opened at once and
    // later failures are asked about again.
    co_await Until([scenes] { return scenes->IsSettled(); });
    if (scenes->GetNowScene() != SceneNames::kInitial) _errorLock = false;    // another screen has cut it off
}

// ---- Loading -------------------------------------------------------------------------------------------------------

AsBundleManager::Operation AsBundleManager::LoadAssetAsync(const std::string& bundle, const std::string& asset, std::string_view type, bool canThrough) {
    if (canThrough) Instance()->_through.insert(bundle);
    return AssetBundleManager::Instance()->LoadAssetAsync(bundle, asset, type);
}

AsBundleManager::Operation AsBundleManager::LoadBundleAsync(const std::string& bundle) {
    return AssetBundleManager::Instance()->LoadBundleAsync(bundle);
}

void AsBundleManager::UnloadAssetBundle(const std::string& bundle) {
    const auto loader = AssetBundleManager::Instance();
    // Containers unload in their destructors, which can run when the loader is already gone.
    if (!loader) return;
    loader->UnloadAssetBundle(bundle);
    // The mark is kept while others still use the bundle and goes with its last user.
    if (!loader->ContainsLoadedAssetBundle(bundle) && Instance()) Instance()->_through.erase(bundle);
}

bool AsBundleManager::NeedDownload() { return AssetBundleManager::Instance() && AssetBundleManager::Instance()->NeedDownload(); }

}    // namespace Qm
