/*
 * Sends commands one at a time and carries each through to its end. Request starts run on the
 * manager and waits for the outcome; run leaves the work to settle, which sends, has read take
 * over the reply, and on failure shows the dialog and acts on the pressed button. The _busy count
 * is held while a command is under way and is what the other entry points check. If the ending
 * names a scene, run goes there once the caller has dropped its outcome.
 */
#include "client/net/WebApiManager.h"

#include "client/framework/ui/CanvasManager.h"
#include "client/net/BuildSettings.h"
#include "client/net/HxTime.h"
#include "client/net/Neighbours.h"
#include "client/net/ServerUrl.h"
#include "client/net/commands/Systems.h"
#include "client/net/webapi/HxClient.h"
#include "client/platform/WebViewManager.h"
#include "client/storage/LocalSaveData.h"
#include "client/storage/UserSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/enums/Errors.h"
#include "client/workdata/nodes/Systems.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/Resources.h"
#include "engine/data/Json.h"
#include "engine/device/Device.h"
#include "engine/net/Network.h"
#include "engine/object/Log.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Pointer.h"

STORED(Qm::Net::WebApiManager)

namespace Qm::Net {

using CSDEF::ERRORS::ERROR_DIALOG_BTN_MODE;
using Orvane::Hx::WebApi::HxClient, Orvane::Hx::WebApi::HxClientConfig, Orvane::Hx::WebApi::HxReply;

namespace {

constexpr int OK = 200, VERSION = 10000;
constexpr char RESTART[] = "Initial";

// Each try to send something has a token of its own: who sends it, and when.
std::string toJson(const RequestData& request) {
    const std::string player = UserSaveData::LoadPlayerId();
    // Before there is a player, a GUID kept on the device stands in, so the token still tells one
    // sender from another.
    std::string sender = player.empty() ? LocalSaveData::LoadOrCreateGuid() : player;
    std::erase(sender, '-');
    Data::Table params{{"bundle_build_no", WorkData::Work::Systems().BundleBuildNo()}, {"version", VERSION}};
    for (auto& parameter : request.params.As<Data::Table>()) params.push_back(parameter);
    return ToJson(Data::Table{
        {"command_name", std::string(request.command_name)},
        {"ssid", HxClientConfig::SessionID},
        {"request_token", sender + FormatDate(HxTime::GetNowJST(), "yyyyMMddHHmmssfff", Culture::INVARIANT)},
        {"appver", ""},
        {"user_id", player},
        {"ver", Device::APP_VERSION},
        {"params", params}});
}

// The server may want the client to go on as another player.
bool changesPlayer(const CommandResult& result) {
    const std::string now = UserSaveData::LoadPlayerId(), then = result.PlayerIdForceChange().value_or("");
    return result.ResultCode() == OK && !now.empty() && !then.empty() && now != then;
}

// Pages of the game's own site learn who asks. The session stays here: others may read an address.
std::string pageOf(const std::string& address) {
    return WebViewManager::IsSchemeUri(address) ? address
         : WebViewManager::CreateUrl(address, {"pid=" + UserSaveData::LoadPlayerId()}, WebViewManager::Page::OUTSIDE);
}

}    // namespace

void WebApiManager::OnCreated() {
    if (!SetupUniqueComponent()) return;
    const auto& build = BuildSettings::Instance();
    HxClientConfig::Timeout = build.AnswerTime;
    HxClientConfig::UseEncription = false;
    HxClientConfig::RequestKey = build.RequestKey;
    HxClientConfig::RequestIV = build.RequestIV;
    HxClientConfig::ResponseKey = build.ResponseKey;
    HxClientConfig::ResponseIV = build.ResponseIV;

    const auto canvas = CanvasManager::GetCanvas(CanvasManager::CANVAS_ID::Overlap);
    // Without the canvas _mask stays empty and commands run without it, hence the checks before it
    // is used.
    if (!canvas) return;
    _mask = NewObject("WebApiMaskPanel", canvas);
    _mask->Place().Fill();
    // Fully transparent: the panel is there to cover the screen, not to be seen.
    _mask->Add<Image>()->SetColor({0, 0, 0, 0});
    if (const auto words = Resources::Load<Blueprint>("UI/Debug/WebApiMask")) Spawn(*words, _mask);    // only developers have it
    _mask->SetActive(false);
}

// ---- Asking --------------------------------------------------------------------------------------------------------

bool IsBusy() { return WebApiManager::Instance() && WebApiManager::Instance()->IsBusy(); }
Routine Idle() { return Until([] { return !IsBusy(); }); }

Answer<CommandResult> RequestInTurn(RequestData request, bool isMask, bool dispErrorDialog) {
    while (IsBusy()) co_await NextFrame;
    co_return co_await Request(std::move(request), isMask, dispErrorDialog);
}

Answer<CommandResult> Request(RequestData request, bool isMask, bool dispErrorDialog) {
    const auto manager = WebApiManager::Instance();
    // Refused without a dialog, and marked retryable because the same request may go through once
    // the other command has ended.
    if (!manager || manager->IsBusy()) {
        LogAs(Severity::WARNING, "<color=red>webapi request already running</color>");
        CommandResult refused = CommandResult::Failure();
        refused.Retryable = true;
        co_return refused;
    }
    // The caller's coroutine owns the outcome and run has just a weak pointer to it. That tells
    // run whether anyone still waits, and lets the command finish if the caller is destroyed.
    const auto outcome = std::make_shared<WebApiManager::Outcome>();
    const Running sent = manager->Start(manager->run(std::move(request), outcome, isMask, dispErrorDialog));
    while (!*outcome && sent) co_await NextFrame;
    // If run stopped before it could store a result, the caller still gets a failure instead of
    // waiting on.
    co_return outcome->value_or(CommandResult::Failure());
}

void Request(RequestData request, Callback<CommandResult> callback, bool isMask, bool dispErrorDialog) {
    const auto manager = WebApiManager::Instance();
    manager->Start(manager->report(std::move(request), std::move(callback), isMask, dispErrorDialog));
}

Routine WebApiManager::report(RequestData request, Callback<CommandResult> callback, bool isMask, bool dispErrorDialog) {
    const int frame = World::FrameCount();
    const CommandResult result = co_await Request(std::move(request), isMask, dispErrorDialog);
    // A refused request can come back within the frame it was made in. Without this wait, a
    // callback that asks again would go round without a frame in between.
    if (World::FrameCount() == frame) co_await NextFrame;    // who asks again at once does so once a frame
    callback(result);
}

// ---- Sending -------------------------------------------------------------------------------------------------------

Routine WebApiManager::run(RequestData request, std::weak_ptr<Outcome> outcome, bool isMask, bool dispErrorDialog) {
    const Ending ending = co_await settle(std::move(request), isMask, dispErrorDialog);
    // The locked pointer lives for this statement alone. Kept any longer, it would stop the
    // outcome from expiring, and the loop below would not end.
    if (const auto caller = outcome.lock()) *caller = ending.Result;
    if (ending.Scene.empty()) co_return;
    while (!outcome.expired()) co_await NextFrame;    // the caller first lets go of what would keep its screen
    Neighbours::Instance().LeaveFor(ending.Scene, ending.IgnoreEndCheck);
}

// Goes on until the command has succeeded or the player has had the last word on its failure.
Answer<WebApiManager::Ending> WebApiManager::settle(RequestData request, bool isMask, bool dispErrorDialog) {
    Log(Format("<color=fuchsia>WEBAPI request start (name : {0})</color>", request.command_name));
    // Built once, ahead of the loop, because toJson puts the present time into the token and a
    // second call would give another one.
    std::string json = toJson(request);
    auto busy = _busy.Take();
    if (isMask) Pointers::EndClicks();
    for (;;) {
        // Set anew for each try, since the address may have changed while a dialog was open.
        HxClientConfig::Url = ServerUrl::Api() + "/";
        if (_mask) _mask->SetActive(isMask);
        const HxReply reply = co_await HxClient::RequestAsyncWWW(json);
        if (_mask) _mask->SetActive(false);
        CommandResult result = read(reply);
        if (!result.HasError) co_return Ending{result};
        // Checked before the usual dialog, because such a reply has result code 200 and is a
        // failure just because read refused to take it over. The new id is saved first, so the
        // restart already finds it.
        if (changesPlayer(result)) {
            UserSaveData::SavePlayerId(*result.PlayerIdForceChange());
            co_await Neighbours::Instance().ShowDialog(ErrorDialog::PlayerChange());
            co_return Ending{result, RESTART};
        }

        const ErrorDialog dialog(result);
        // Set even if no dialog is wanted, so that a caller who handles the failure alone knows
        // whether another try makes sense.
        result.Retryable = dialog.IsRetryable;
        if (!dispErrorDialog) co_return Ending{result};
        ErrorDialog::Button button = co_await ask(dialog);
        // Opening a page settles nothing, so the same dialog comes back until another button is
        // pressed.
        for (; button.Mode == ERROR_DIALOG_BTN_MODE::OPENURL; button = co_await ask(dialog)) {
            busy.reset();    // others may go on while the player reads
            Network::OpenInBrowser(pageOf(button.Scene));
        }

        if (button.Mode == ERROR_DIALOG_BTN_MODE::NONE) co_return Ending{result};
        if (button.Mode == ERROR_DIALOG_BTN_MODE::MOVE) co_return Ending{result, button.Scene};
        // The one ending that passes false for IgnoreEndCheck. Without a scene in the request, the
        // button falls through to the restart below.
        if (button.Mode == ERROR_DIALOG_BTN_MODE::MOVE_BY_SCRIPT && !request.ErrorTransitionSceneName.empty())
            co_return Ending{result, request.ErrorTransitionSceneName, false};
        if (button.Mode != ERROR_DIALOG_BTN_MODE::RETRY) co_return Ending{result, RESTART};
        // What is sent again is the same to the letter, so that the server knows it from a new command.
        if (request.command_name == Systems::SyncTime::command_name) json = toJson(Systems::SyncTime());
        // After a page was opened the count is free and another command may have taken it, so a
        // retry waits for its turn. Otherwise busy is still held and the loop is skipped.
        while (!busy) {
            if (IsBusy()) co_await NextFrame;
            else busy = _busy.Take();
        }
    }
}

Answer<ErrorDialog::Button> WebApiManager::ask(ErrorDialog dialog) {
    const auto pressed = std::size_t(co_await Neighbours::Instance().ShowDialog(dialog));
    // A negative answer turns into a huge number in the cast, so this one comparison also covers a
    // dialog that closed without a button. The event isn't raised then.
    if (pressed >= dialog.Buttons.size()) co_return {};
    OnErrorDialogSelected(dialog.Buttons[pressed].Mode);
    co_return dialog.Buttons[pressed];
}

// Takes over what a successful reply brings. Nothing else counts of one that changes the player.
CommandResult WebApiManager::read(const HxReply& reply) {
    CommandResult result = CommandResult::Failure();
    // A reply that changes the player stops here, before its session, addresses or work data could
    // mix with those of the present player.
    if (reply.Status != OK || !result.Load(reply.Text.value_or("")) || result.ResultCode() != OK || changesPlayer(result))
        return result;
    try {
        // A reply without a session, or with an empty one, leaves the present session in place.
        if (const auto session = result.Ssid().value_or(""); !session.empty()) HxClientConfig::SessionID = session;
        if (const auto* addresses = result.ServerUrl()) {
            ServerUrl::Set(*addresses);
            if (const Data* encryption = addresses->Find("use_encryption"))
                HxClientConfig::UseEncription = encryption->As<bool>();
        }
        if (const auto* work = result.Work()) {
            WorkData::Work::Import(*work);
            // Has to follow the import, since it reads the server's times out of the work data.
            HxTime::SyncServerTime();    // what an earlier reply said is no news
        }
        // Cleared as the last step, so an exception on the way leaves the result a failure, and
        // settle treats it like any other.
        result.HasError = false;
    } catch (...) {
        LogError(this, "reply");
    }
    return result;
}

}    // namespace Qm::Net
