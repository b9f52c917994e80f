// What the player can do on the title besides starting the game, and what every start does on its way.
#include "client/boot/BulkDownload.h"
#include "client/boot/TitleCommon.h"
#include "client/boot/title/TitleBaseObj.h"
#include "client/boot/title/TitleBulkDownloadPopup.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/net/Net.h"
#include "client/net/commands/Account.h"
#include "client/net/commands/User.h"
#include "client/platform/Platform.h"
#include "client/platform/PushNotification.h"
#include "client/platform/WebViewManager.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Systems.h"
#include "engine/asset/BundleCache.h"

using namespace Qm;
using WorkData::Work;
using TemplateType = DialogManager::TemplateType;

constexpr int BUTTON_YES = 1;
constexpr double REGISTRATION_SEC = 3;

void TitleBaseObj::OnBackButtonClicked() {
    // This check keeps a second tap from opening a second dialog, since appQuit holds _busy while
    // it waits for the answer.
    if (!IsBusy()) Start(appQuit());
}

Routine TitleBaseObj::appQuit() {
    // Held until the routine ends, however it ends. Meanwhile IsBusy is true and the handlers that
    // ask it do nothing.
    const auto busy = _busy.Take();
    const int button = co_await DialogManager::Instance()->Ask(
        {.message = TextResources::GetText("TXT_TITLE__QUIT_MESSAGE"), .templ = TemplateType::NoYes,
         .title = TextResources::GetText("TXT_TITLE__QUIT_TITLE"), .size = DialogManager::SizeType::Small});
    if (button == BUTTON_YES) Device::Quit();
}

void TitleBaseObj::OnClickCacheClear() {
    if (!IsBusy()) Start(cacheClearProc());
}

Routine TitleBaseObj::cacheClearProc() {
    const auto busy = _busy.Take();
    const auto text = [](const char* id) { return TextResources::GetText(id); };
    const int button = co_await DialogManager::Instance()->Ask(
        {.message = text("TXT_TITLE__CACHE_CLEAR3"), .templ = TemplateType::NoYes, .title = text("TXT_TITLE__CACHE_CLEAR2")});
    if (button == BUTTON_YES) {
        // The result picks the texts, and only a successful clearing restarts the game from the
        // initial scene.
        const bool cleared = BundleCache::Clear();
        co_await NextFrame;
        co_await DialogManager::Instance()->Ask({.message = text(cleared ? "TXT_TITLE__CACHE_CLEAR5" : "TXT_TITLE__CACHE_CLEAR7"),
                                                 .title = text(cleared ? "TXT_TITLE__CACHE_CLEAR4" : "TXT_TITLE__CACHE_CLEAR6")});
        if (cleared) {
            // Saved so that it survives the restart. It makes selectBulkDownloadProc go on even if
            // the server's version is the one already noted.
            LocalSaveData::SaveIsCacheClear(true);
            SceneManager::Instance()->RequestScene(SceneManager::Action::Reset, SceneNames::kInitial);
        }
    }
}

void TitleBaseObj::OnShowWebButtonClicked(const std::string& address) {
    if (!IsBusy()) showWeb(address);
}

void TitleBaseObj::showWeb(const std::string& address) {
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    // A scheme address is opened as it stands. Others are completed by CreateUrl, which is given
    // the player's id as "pid".
    WebViewManager::OpenBrowser(WebViewManager::IsSchemeUri(address) ? address
        : WebViewManager::CreateUrl(address, {"pid=" + TitleCommon::PlayerId}, WebViewManager::Page::OUTSIDE));
}

Routine TitleBaseObj::setupPushnotification() {
    // Waits frame by frame, for at most 3 seconds, until the registration id is there; if it is
    // there already, no frame is lost.
    for (double left = REGISTRATION_SEC; left > 0 && PushNotification::GetRegistrationId().empty(); left -= World::Delta())
        co_await NextFrame;
    const std::string id = PushNotification::GetRegistrationId();
    // Without an id nothing is sent. The reply isn't looked at, so a failed registration doesn't
    // stop the game from starting.
    if (!id.empty()) [[maybe_unused]] const auto reply = co_await Net::Request(Net::Account::RegistDeviceToken{.device_token = id});
}

Routine TitleBaseObj::bulkDownloadSelectProc() {
    if (const int size = Work::Systems().BatchDownload().Size()) _bulkPopup->ShowDownloadSize(size);
    co_await answerBulkDownload();
}

// Asks only if the server has something new, or if the player has thrown away what was there.
Routine TitleBaseObj::selectBulkDownloadProc() {
    const auto download = Work::Systems().BatchDownload();
    // Version 0 is never new. With 4 saved, a server version of 5 is new, while 4 or 0 isn't.
    const bool isNew = download.Version() != 0 && download.Version() != LocalSaveData::LoadBulkDownloadedVersion();
    if (!isNew && !LocalSaveData::LoadIsCacheClear()) co_return;
    if (download.Size()) _selectBulkPopup->ShowDownloadSize(download.Size());
    co_await answerBulkDownload();
}

// The game loads what it needs when it needs it, so the answer is always the same and the player isn't asked.
Routine TitleBaseObj::answerBulkDownload() {
    using Type = TitleBulkDownloadPopup::Type;
    constexpr Type ANSWER = Type::NoLoad;
    // Together with the version saved at the end, this settles both reasons for asking:
    // selectBulkDownloadProc returns early until the server's version changes or the player clears
    // the cache again.
    LocalSaveData::SaveIsCacheClear(false);
    // As ANSWER is NoLoad, nothing is reserved here and the server is told false.
    BulkDownload::IsExecReserved = ANSWER == Type::LoadNow;
    [[maybe_unused]] const auto reply = co_await Net::Request(Net::User::SetDownloadMethod{.selectMethod = ANSWER == Type::LoadNow});
    LocalSaveData::SaveBulkDownloadedVersion(Work::Systems().BatchDownload().Version());
}
