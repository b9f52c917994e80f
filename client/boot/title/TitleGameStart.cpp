// From an account into the game, or back to what an earlier run left unfinished.
#include "client/boot/BulkDownload.h"
#include "client/boot/TitleCommon.h"
#include "client/boot/title/TitleBaseObj.h"
#include "client/common/Constants.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/gacha/show/GachaCommon.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/master/tables/Stage.h"
#include "client/match/MatchResume.h"
#include "client/match/setup/MatchMode.h"
#include "client/modes/friends/FriendBattle.h"
#include "client/modes/road/ChampRoad.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/commands/Match.h"
#include "client/net/commands/Mode.h"
#include "client/net/commands/Systems.h"
#include "client/net/commands/User.h"
#include "client/options/OptionLanguageBaseObj.h"
#include "client/platform/PushManager.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/enums/Match.h"
#include "client/workdata/enums/Suspend.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/EndMatch.h"
#include "client/workdata/nodes/Gacha.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/RoadToGlory.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/StartMatch.h"
#include "client/workdata/nodes/User.h"
#include "client/workdata/nodes/UserResult.h"
#include "engine/text/Format.h"

using namespace Qm;
using WorkData::Work;
using TemplateType = DialogManager::TemplateType;
using SizeType = DialogManager::SizeType;

namespace {

using Constants::FirstExplain::BEGGINER_EXPLAIN_ID;

constexpr int BUTTON_OK = 1;

std::string text(const char* id) { return TextResources::GetText(id); }

// Only hands in the request; the callers here return right after it, so that nothing else is
// started on the title.
void leaveFor(const std::string& scene, SceneManager::Action how = SceneManager::Action::Reset) {
    SceneManager::Instance()->RequestScene(how, scene);
}

Answer<int> ask(std::string message, const char* title, TemplateType templ, SizeType size = SizeType::Small) {
    co_return co_await DialogManager::Instance()->Ask(
        {.message = std::move(message), .templ = templ, .title = text(title), .size = size});
}

bool isEventStage(std::uint32_t stageId) { return MasterData::RgStage[stageId].RgEventId() != 0; }

}    // namespace

// Goes through sign-in, the player's data, the greeting, the server's time, the daily login,
// suspended play and the download, and then asks for the next scene. Where a step that must
// succeed fails, it simply returns, since send() has told the player already. The clock is synced
// before the steps that compare dates, such as the expiry in resumeMatch().
Routine TitleBaseObj::gameStartProc(StartState state) {
    co_await Seconds(1);
    if (!co_await signInProc()) co_return;
    co_await setupPushnotification();
    if (!co_await send(Net::User::GetMyInfo{})) co_return;
    notifywPlayerIdUpdate();
    const auto info = Work::Instance().Copy().Result().User().GetMyInfo();    // later replies drop it
    if (state != StartState::Normal) co_await welcomeBack(state);
    if (!co_await send(Net::Systems::SyncTime{})) co_return;
    HxTime::SyncServerTime();
    if (!co_await dailyLogin(info.IsDailyLogin())) co_return;
    co_await resetExpiredEventDecks();

    TitleCommon::LoginTime = HxTime::GetNowJST();
    TitleCommon::IsSyncTimeFinished = true;
    PushManager::Restart();
    if (info.IsSuspend() && co_await resumeSuspended()) co_return;

    // Only an account that was handed over or recovered, on a device whose cache wasn't cleared,
    // gets to the other question.
    if (state == StartState::Normal || LocalSaveData::LoadIsCacheClear()) co_await selectBulkDownloadProc();
    else co_await bulkDownloadSelectProc();
    // Read and taken back in one step, so that one reservation leads to one download and not to
    // another at the next start.
    if (std::exchange(BulkDownload::IsExecReserved, false)) {
        BulkDownload::MovieOnlyMode = false;
        co_return leaveFor(SceneNames::kBulkDownload);
    }
    // The login bonus is the scene handed in, but what comes back decides where the player goes.
    const std::string next = co_await FBDataManager::CheckInviteCode(SceneNames::kLoginBonusAgent);
    SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu);
    leaveFor(next);
}

// The player's options go on here as they were there, but for the language of this device.
Routine TitleBaseObj::welcomeBack(StartState state) {
    const auto option = Work::User().Option();
    Net::User::SetOption command;
    // Must come before the two language fields are set, as it fills the command from the options
    // of the account and could overwrite them.
    Read(command, Data(option.Dic()));
    command.LanguageText = int(LocalSaveData::LoadLanguage());
    command.LanguageVoiceId = OptionLanguageBaseObj::GetDefaultAnnouncerId();
    // The reply isn't looked at: the greeting follows whatever it says.
    [[maybe_unused]] const auto reply = co_await Net::Request(command);
    if (state == StartState::Migrate)
        co_await ask(Format(text("TXT_TITLE__MIGRATE_COMPLETED_MESSAGE"), Work::User().UserName()),
                     "TXT_TITLE__MIGRATE_COMPLETED_TITLE", TemplateType::OkOnly, SizeType::Default);
    else
        co_await ask(text("TXT_TITLE__RESTORE_SUCCESS_MESSAGE"), "TXT_TITLE__RESTORE_SUCCESS_TITLE", TemplateType::OkOnly,
                     SizeType::Default);
}

// It counts once a day, and the game may end before the reply or the bonus is seen: then the next start still shows it.
Answer<bool> TitleBaseObj::dailyLogin(bool isDailyLogin) {
    // The stored flag isn't touched here, so one that an earlier run has left is still there for
    // the bonus.
    if (!isDailyLogin) co_return true;
    // While the flag of BEGGINER_EXPLAIN_ID isn't set, the login doesn't count: false is stored,
    // no request is sent, and the start goes on. So this method returns false only when a request
    // was sent and failed.
    const bool counts = LocalSaveData::LoadFirstExplainFlag(BEGGINER_EXPLAIN_ID);
    LocalSaveData::SaveLoginBonusFlag(counts);
    co_return !counts || co_await send(Net::User::DoDailyLogin{});
}

// Gathers the expired decks of the two event categories and sends one request for all of them, or
// none if there are none. The reply isn't looked at, so the start goes on in either case.
Routine TitleBaseObj::resetExpiredEventDecks() {
    using enum CSDEF::DECK::CAT;
    Net::User::ResetExpiredEventDeck command;
    for (auto deck : Work::User().Decks())
        if ((deck.DeckCat() == EVENT || deck.DeckCat() == EVENT_P) && deck.IsEventDeckExpired()) command.DeckIds.push_back(deck.DeckId());
    if (!command.DeckIds.empty()) [[maybe_unused]] const auto reply = co_await Net::Request(command);
}

// True stops gameStartProc(). That is also the answer when a request fails: no scene has been
// asked for then, but the start must not go on.
Answer<bool> TitleBaseObj::resumeSuspended() {
    if (!co_await send(Net::Mode::ResumeSuspend{})) co_return true;
    using enum CSDEF::SUSPEND::CAT;
    switch (Work::Result().Mode().ResumeSuspend().SuspendCat()) {
        case MATCH: co_return co_await resumeMatch();
        case GACHA: co_return co_await resumeGacha();
        case SELECT_KNACK:
            co_await ask(text("TXT_CM__00070"), "TXT_CM__00069", TemplateType::OkOnly);
            leaveFor(SceneNames::kCardListTop);
            co_return true;
        case RTG_GACHA:
            // Set before the scene is left, from the stage of the last result; it is true if that
            // stage has an event id other than 0.
            CRDataManager::EventFlag = isEventStage(Work::Result().Mode().Rtg().EndMatch().LastResult().StageId());
            co_await ask(text("TXT_CM__00072"), "TXT_CM__00071", TemplateType::OkOnly);
            leaveFor(SceneNames::kCRAfterAddTotalEP);
            co_return true;
        // Nothing that is handled here was suspended, so the usual start goes on.
        default: co_return false;
    }
}

// The match is resumed, given up by the player, or ended without a choice. Ending it reports a
// retirement, and the answer is turned round: if the request succeeds, false lets the start go on
// to its usual scenes; if it fails, true stops it.
Answer<bool> TitleBaseObj::resumeMatch() {
    const auto match = Work::Instance().Copy().Result().StartMatch();
    const auto expiry = Work::Result().Mode().ResumeSuspend().ExpiryDt();
    const auto setting = MasterData::MatchSetting[match.MatchSettingId()];
    const bool hasSetting = match.MatchSettingId() != 0, isOver = Work::Result().EndMatch().Exists();       // only its result is still to be told
    // Looked at before ResumeOn(), so a setting with both marks ends the match and never offers to
    // resume it.
    if (hasSetting && setting.ForceEndMatchOnRebootOn()) {
        match::MatchResume::Clear();
        co_return !co_await send(Net::Match::EndMatch{.Retired = true});
    }
    // The match is passed over here: the player isn't asked and nothing is sent.
    if (!hasSetting || !setting.ResumeOn()) co_return false;
    // An expiry equal to DateTime() means that there is no limit. It's a function because the time
    // is compared anew at each turn and after the answer.
    const auto isTooLate = [expiry] { return expiry != DateTime() && expiry < HxTime::GetNowJST(); };
    // Goes round until something is decided: whoever declines to resume is asked about retiring,
    // and whoever declines that too gets the first question again.
    for (;;) {
        if (isTooLate()) {
            co_await ask(text("TXT_JP__00033"), "TXT_JP__00032", TemplateType::OkOnly);
            match::MatchResume::Clear();
            co_return !co_await send(Net::Match::EndMatch{.Retired = true});
        }
        // A match type may have no resume function. This and SetMatchType() run before the player
        // has answered; if he retires, MatchDataManager::Clear() below drops what was set.
        if (const auto resume = MatchDataManager::ModeOf(match.MatchType()).resume) resume(match);
        MatchDataManager::SetMatchType({.type = match.MatchType(), .matchId = match.MatchId(), .isResume = true});
        if (BUTTON_OK == co_await ask(text("TXT_CM__00023") + "\n" + text("TXT_CM__00024"), "TXT_CM__00047", TemplateType::CancelOk)) {
            // With an expiry at 12:00, a question asked at 11:59 and answered with OK at 12:01
            // leads back to the top, where the match is ended as too late.
            if (isTooLate()) continue;                 // he thought for long
            leaveFor(match.IsSkip() ? SceneNames::kRDMiniMatch : SceneNames::kMatchInGame);
            co_return true;
        }
        std::string message = setting.RetireDialogHomeBody();
        // A text of nothing but blanks counts as none, and three general lines take its place.
        if (message.find_first_not_of(" \t\r\n") == message.npos)
            message = text("TXT_CM__00025") + "\n" + text("TXT_CM__00027") + "\n" + text("TXT_CM__00026");
        // A match that is over skips the question and is closed at once; in any other, everything
        // but OK leads back to the offer to resume.
        if (!isOver && BUTTON_OK != co_await ask(std::move(message), "TXT_CM__00046", TemplateType::CancelOk)) continue;
        const bool isRetired = co_await send(Net::Match::EndMatch{.Retired = true});
        // Done even if the request failed; only the returned value tells the two cases apart.
        MatchDataManager::Clear();
        CRDataManager::EventFlag = false;
        co_return !isRetired;
    }
}

// A draw with IsConfirmedRetryDlg() goes to its result screen, once its local data is set up. One
// whose time for a retry has run out is first settled with the server, without a retry, and only
// then is the player told. Any other draw lets the start go on without a word.
Answer<bool> TitleBaseObj::resumeGacha() {
    const auto draw = Work::Instance().Copy().Result().Mode().Gacha().DoGacha().GachaDisp();
    if (draw.IsConfirmedRetryDlg()) {
        co_await GachaCommon::SetupLocalData(draw);
        co_await ask(text("TXT_CM__00110"), "TXT_CM__00111", TemplateType::OkOnly, SizeType::Default);
        SoundManager::StopBgm();
        // Goes Ahead, unlike the other calls of leaveFor() here, which use its default, Reset.
        leaveFor(SceneNames::kGachaResult, SceneManager::Action::Ahead);
        co_return true;
    }
    if (draw.IsExpiredToRetry()) {
        if (!co_await send(Net::Mode::Gacha::DoSelectRetry{.GachaId = draw.GachaId(), .IsRetry = false})) co_return true;
        co_await ask(text("TXT_CM__00113"), "TXT_CM__00112", TemplateType::OkOnly, SizeType::Default);
    }
    co_return false;
}
