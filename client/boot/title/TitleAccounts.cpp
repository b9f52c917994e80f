// New accounts, and accounts that come to this device.
#include "client/boot/TitleCommon.h"
#include "client/boot/title/TitleBaseObj.h"
#include "client/boot/title/TitleMigratePopup.h"
#include "client/common/Constants.h"
#include "client/common/WebAddresses.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/util/Device.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/ServerUrl.h"
#include "client/net/commands/Account.h"
#include "client/net/commands/Debug.h"
#include "client/net/commands/User.h"
#include "client/platform/GameServicesManager.h"
#include "client/platform/Platform.h"
#include "client/platform/WebViewManager.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "client/workdata/nodes/UserResult.h"
#include "engine/text/Format.h"

using namespace Qm;
using WorkData::Work;

// Goes on only if the reply has no error and names both an id and a token; otherwise
// SetIsStarted(false) gives the start button back. The account is kept before signing in, and the
// tutorial is requested last, once push registration and the download answer are done.
Routine TitleBaseObj::newDataCreateProc() {
    const Net::CommandResult reply = co_await Net::Request(
        Net::Account::Regist{.device_id = SystemPlugin::GetDeviceHash(), .disp_lang = std::uint32_t(LocalSaveData::LoadLanguage())});
    const std::string player = reply.PlayerId().value_or(""), token = reply.Token().value_or("");
    if (reply.HasError || player.empty() || token.empty()) {
        SetIsStarted(false);
        co_return;
    }
    LocalSaveData::ClearPlayer();                      // somebody's may be left whose account was lost
    co_await keepAccount({.PlayerId = player, .AuthToken = token});
    notifywPlayerIdUpdate();
    AdManager::Create(player);
    if (!co_await signInProc()) co_return;
    co_await setupPushnotification();
    co_await bulkDownloadSelectProc();
    SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, SceneNames::kTutorialMain);
}

// Shows the migrate popup, waits until it has closed and acts on what was chosen there. Whatever
// the choice, another routine is started at the end: the start selection, the error dialog, or
// whatever inherit decides on.
Routine TitleBaseObj::migrateSelectProc() {
    setPopup(PopupType::Migrate);
    co_await Until([this] { return !_migratePopup->IsActive(); });
    // This also takes off the mask, which IsBusy counts as busy.
    setPopup(PopupType::None);
    using Type = TitleMigratePopup::Type;
    const auto language = int(LocalSaveData::LoadLanguage());
    switch (_migratePopup->MigrateType()) {
        case Type::None:
            Start(gameStartSelectProc());
            break;
        case Type::OrvaneId: {
            const std::string code = _migratePopup->OrvaneId();
            if (code.empty()) co_return onInheritError(MIGRATION_RESULT_CAT::INVALID_ACCOUNT);
            co_await inherit(Net::User::MigrateByOrvaneId{.Code = code, .Idfa = Util::GetAdId(), .LanguageText = language});
            break;
        }
        case Type::OsId: {
            const std::string id = GameServicesManager::GetId();
            // Without an id there is nothing to ask the server, so the player gets the invalid
            // account message straight away.
            if (id.empty()) co_return onInheritError(MIGRATION_RESULT_CAT::INVALID_ACCOUNT);
            co_await inherit(Net::User::MigrateByGoogleId{.GoogleId = id, .Idfa = Util::GetAdId(), .LanguageText = language});
            break;
        }
        case Type::PlayerId: {
            const std::string id = SpellPlayerId(_migratePopup->PlayerId());
            // Typed player ids are accepted in development builds only. Elsewhere they end in the
            // same message as an id of the wrong length.
            if (id.empty() || !Device::IsDevelopmentBuild) co_return onInheritError(MIGRATION_RESULT_CAT::INVALID_ACCOUNT);
            co_await inherit(Net::DebugDrxs2::User::MigrateByPlayerId{.PlayerId = id});
            break;
        }
    }
}

// As the server spells it: three groups of three. Empty if it can't be one.
std::string TitleBaseObj::SpellPlayerId(std::string typed) {
    // The later dash goes in first so that it doesn't shift the place of the earlier one:
    // "123456789" becomes "123456-789", then "123-456-789". Only the length decides: 11 characters
    // pass unchanged, and every length other than 9 and 11 gives an empty string.
    if (typed.size() == 9) typed.insert(6, "-").insert(3, "-");
    return typed.size() == 11 ? typed : "";
}

// All ways to hand over an account end alike.
Routine TitleBaseObj::inherit(Net::RequestData request) {
    // Has to be read before the request is moved away below. It later picks the node that holds
    // the result.
    const bool isByGoogleId = request.command_name == Net::User::MigrateByGoogleId::command_name;
    const Net::CommandResult reply = co_await Net::Request(std::move(request));
    if (reply.HasError) {                              // nobody knows whether there is an account, so it isn't said to be missing
        Start(gameStartSelectProc());
        co_return;
    }
    const auto user = Work::Result().User();
    const auto result = isByGoogleId ? user.MigrateByGoogleId() : user.MigrateByOrvaneId();
    const std::string token = result.AuthToken(), player = result.PlayerId();
    // A success counts only with both a token and an id; if either is empty, the player sees the
    // general failure message.
    if (result.MigrationResultCat() == MIGRATION_RESULT_CAT::SUCCESS && !token.empty() && !player.empty()) {
        co_await reconstructionLocalSetting(token, player);
        Start(gameStartProc(StartState::Migrate));
        co_return;
    }
    // onInheritError takes the date for its message from _migrateResetDt, so it must be set before
    // that call.
    if (result.MigrationResultCat() == MIGRATION_RESULT_CAT::NUM_OVER) _migrateResetDt = MigrateResetDt(result.CountMonth(), HxTime::GetNowJST());
    onInheritError(result.MigrationResultCat());
}

// Offers to bring back the account kept in the local backup. A missing or incomplete backup, a
// failed request and a refusal all lead back to the start selection; only a successful recovery
// goes on to start the game.
Routine TitleBaseObj::dataRecoverProc() {
    const auto backup = UserSaveData::LoadBackupPlayerIdAndAuthToken();
    if (!backup || backup->PlayerId.empty() || backup->AuthToken.empty()) {
        Start(gameStartSelectProc());
        co_return;
    }
    const Net::CommandResult info = co_await Net::Request(
        Net::User::GetRecoverUserInfo{.PlayerId = backup->PlayerId, .Token = backup->AuthToken});
    // The question stands behind &&, so it isn't asked after an error. It names the team and level
    // found in the work data after the reply, and button 1 is the OK.
    const bool wants = !info.HasError && 1 == co_await DialogManager::Instance()->Ask({
        .message = Format(TextResources::GetText("TXT_TITLE__RESTORE_MESSAGE"), Work::User().Team().TeamName(), Work::User().Level()),
        .templ = DialogManager::TemplateType::CancelOk, .title = TextResources::GetText("TXT_TITLE__RESTORE_TITLE")});
    if (wants) {
        const Net::CommandResult reply = co_await Net::Request(
            Net::User::RecoverClientData{.PlayerId = backup->PlayerId, .Token = backup->AuthToken});
        if (!reply.HasError) {
            co_await reconstructionLocalSetting(backup->AuthToken, backup->PlayerId);
            Start(gameStartProc(StartState::Recover));
            co_return;
        }
    }
    Start(gameStartSelectProc());
}

// Whoever starts the game without the account has lost it, so a full disk is worth a question.
Routine TitleBaseObj::keepAccount(UserSaveData::Account account) {
    constexpr int BUTTON_RETRY = 1;
    // Set before saving, so the id is known for this session even if the player puts the saving
    // off.
    TitleCommon::PlayerId = account.PlayerId;
    // Tries until a save succeeds or the player chooses something other than retry. The back key
    // counts as button 0, which is "later", and the caller then carries on as if the account had
    // been saved.
    while (!UserSaveData::SaveAccount(account)) {
        const int button = co_await DialogManager::Instance()->Ask({
            .message = TextResources::GetText("TXT_TITLE__SAVE_FAILED"),
            .labels = {TextResources::GetText("TXT_TITLE__SAVE_LATER"), TextResources::GetText("TXT_SYS__RETRY")},
            .title = TextResources::GetText("TXT_TITLE__SAVE_FAILED_TITLE"), .backKey = 0});
        if (button != BUTTON_RETRY) co_return;
    }
}

// The progress comes before the account: a game that is killed in between must not send the club's owner into the tutorial.
Routine TitleBaseObj::reconstructionLocalSetting(std::string authToken, std::string playerId) {
    // Taken before keepAccount, which may wait for the player's answer, so the date saved last is
    // that of the beginning.
    const DateTime now = HxTime::GetNowJST();
    LocalSaveData::SaveTutorialProgress(LocalSaveData::PROGRESS::END);
    co_await keepAccount({.PlayerId = playerId, .AuthToken = authToken});
    LocalSaveData::SaveFirstExplainFlag(Constants::FirstExplain::BEGGINER_EXPLAIN_ID, true);
    LocalSaveData::SaveLastNewArrivalFormationCheckDate(now);
}

// Gives the first day of the month after the counted one. countMonth has to be six digits, year
// then month; otherwise, or if it doesn't parse, the month of now is counted instead. "202412"
// becomes 2024-12-01, 32 days later is 2025-01-02, and the result is 2025-01-01.
DateTime TitleBaseObj::MigrateResetDt(const std::string& countMonth, DateTime now) {
    const bool isMonth = countMonth.size() == 6 && countMonth.find_first_not_of("0123456789") == countMonth.npos;
    const auto counted = isMonth ? DateTime::TryParse(countMonth.substr(0, 4) + "-" + countMonth.substr(4) + "-01") : std::nullopt;
    // No month has more than 31 days, so 32 days after a 1st is between the 2nd and the 5th of the
    // next month, whatever the length of this one.
    const DateTime month = counted.value_or(DateTime(now.Year(), now.Month(), 1)), inNext = month.AddSeconds(32 * 86400.);
    return {inNext.Year(), inNext.Month(), 1};
}

// Starts from the general failure text and replaces what the result calls for. The dialog runs in
// a routine of its own, so callers get control back at once.
void TitleBaseObj::onInheritError(MIGRATION_RESULT_CAT result) {
    using enum MIGRATION_RESULT_CAT;
    const auto text = [](const char* id) { return TextResources::GetText(id); };
    DialogManager::Message dialog{.message = text("TXT_TITLE__MIGRATE_FAILED"), .title = text("TXT_TITLE__MIGRATE_FAILED_TITLE"),
                                  .option = MessageDialog::Option::SpacedLeft()};
    if (result == ORVANE_ID_MAINTENANCE) dialog.message = text("TXT_TITLE__MAINTE_FAILED");
    if (result == NUM_OVER || result == IS_BAN) {
        // Only these two results set labels, and showInheritError takes their presence as the sign
        // that button 1 leads to the official site.
        dialog.labels = {text("TXT_CM__00101"), text("TXT_CM__00095")};
        dialog.backKey = 0;
    }
    if (result == NUM_OVER) {
        dialog.title = text("TXT_TITLE__MIGRATE_FAILED_TITLE2");
        // The reset date is worked out in Japan time, so the message gives it in local time
        // together with the UTC offset.
        const std::string time = FormatDate(HxTime::TransLocal(_migrateResetDt), text("TXT_CM__00108"));
        dialog.message = Format(text("TXT_TITLE__MAINTE_FAILED_NUM_OVER"),
                                Format(text("TXT_CM__00109"), time, HxTime::GetLocalUtcOffsetSring(_migrateResetDt)));
    }
    if (result == IS_BAN) {
        dialog.title = text("TXT_CM__00102");
        dialog.message = text("TXT_TITLE__MAINTE_FAILED_BAN");
    }
    Start(showInheritError(std::move(dialog)));
}

Routine TitleBaseObj::showInheritError(DialogManager::Message dialog) {
    // Must be read before the dialog is moved into Ask.
    const bool offersSite = !dialog.labels.empty();
    const int button = co_await DialogManager::Instance()->Ask(std::move(dialog));
    if (offersSite && button == 1) {
        const std::string site = Net::ServerUrl::Official.value_or("");
        // The site named by the server goes first; the built-in address serves if that is missing
        // or empty.
        WebViewManager::OpenBrowser(site.empty() ? Constants::Application::OfficialURL() : site);
    }
    Start(gameStartSelectProc());
}
