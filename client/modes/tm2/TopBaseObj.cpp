/*
 * Runs the cup's main screen. Once the scene has appeared, two routines go side by side: one plays
 * rewards and the announcements due on arrival, the other compares the clock with the state and
 * period last shown, fetches news and redraws or leaves for another scene. The buttons start short
 * routines of their own. Those that must not overlap with other input hold a Take() for as long as
 * they run, and taps go through Accept() first.
 */
#include "client/modes/tm2/TopBaseObj.h"

#include "client/common/widgets/buttons/ButtonAction.h"
#include "client/common/widgets/moving/SimpleAnimation.h"
#include "client/deck/FormationDataManager.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/dialog/MessageDialog.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/match/MatchDataManager.h"
#include "client/modes/common/AfterMatch.h"
#include "client/modes/tm2/RankRows.h"
#include "client/modes/tm2/Requests.h"
#include "client/modes/tm2/dialogs/DialogSpecialObj.h"
#include "client/store/coins/CoinStoreCommon.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/text/Number.h"
#include "engine/ui/Text.h"

using namespace Qm;
using TextResources::GetText;
using Tonvi::AudioManager::Play;

namespace tm2 {

STORED(TopBaseObj, _TxtRank, _TxtScore, _ObjStreak, _flash, _reload, _ObjNotice, _TxtNoticeNum)
HANDLERS(TopBaseObj, OnClickMatch, OnClickReload, OnClickSpecial, OnClickMissions, OnClickCoinStore, OnClickBackButton)

namespace {

// State and period are compared as a pair, because either alone can be the same again: one
// INTERVAL looks like the next but for its period.
std::pair<STATE, std::uint32_t> momentNow() { return {DataManager::GetState(), DataManager::GetDispPeriod()}; }

}    // namespace

// ---- What it shows -------------------------------------------------------------------------------------------------

Answer<bool> TopBaseObj::Setup() {
    showMissions();
    // This is the mark stateUpdate() compares with, so it has to be set before that routine
    // starts.
    _seen = momentNow();
    return BaseObj::Setup();
}

// It draws from the data at hand. Who wants newer numbers asks the server first, as stateUpdate()
// and reload() do.
void TopBaseObj::Refresh() {
    BaseObj::Refresh();
    _TxtRank->Show(DataManager::GetRank());
    _ObjStreak->SetActive(DataManager::GetModeWork().User().WinningStreak() > 1);
    _TxtScore->SetText(std::to_string(DataManager::GetScoreTotal()));
}

void TopBaseObj::showMissions() {
    using AcademyCommon::MissionCategory;
    AcademyCommon::BuildLocalMissionDic();
    // While there are beginner missions the badge stays hidden, in step with OnClickMissions(),
    // which then shows a message instead of the list. With none of them and 3 cleared event
    // missions it says "3".
    const int cleared = AcademyCommon::GetCategoryTotalNum(MissionCategory::Beginner) ? 0 : AcademyCommon::GetCategoryClearedNum(MissionCategory::EventNormal);
    _ObjNotice->SetActive(cleared);
    _TxtNoticeNum->SetText(cleared ? std::to_string(cleared) : "");
}

// ---- It follows the clock ------------------------------------------------------------------------------------------

void TopBaseObj::OnAppearSceneEnd() {
    // The base class isn't told here but at the end of begin(), after the rewards and dialogs of
    // the arrival.
    Start(begin());
    Start(stateUpdate());
}

// Who has seen a replay may support its players. The day's special cards are announced once, after any message that a request has failed.
Routine TopBaseObj::begin() {
    co_await ApiManager::PlayReward();
    co_await AfterMatch::OfferSupport(Owner(), AfterMatch::NotSupported(CacheManager::TakeWatchedUsers()), {.size = SupportWindowPopup::WindowSize::Small, .isTournament = true});
    co_await Until([] { return !Qm::DialogManager::Instance()->IsActiveAnyDialog(); });
    if (LocalManager::IsNeccessaryDispSpecialDialog()) {
        // Saved before the dialog opens, so it counts as announced even if the screen is left
        // while it's still showing.
        LocalManager::SaveDispSpecial(DataManager::GetDispDay(), true);
        co_await showSpecial();
    }
    BaseObj::OnAppearSceneEnd();
}

// The server is asked when the cup has gone on; and now and then, without a word if that fails, while it counts or hasn't answered. Results are due
// before all else, and when the next cup has begun the player isn't in it yet. Who comes back after a whole period has missed the state in between,
// but not that another period is next.
Routine TopBaseObj::stateUpdate() {
    for (std::uint32_t seconds = 1;; ++seconds) {
        co_await Seconds(1);
        const bool hasGoneOn = momentNow() != _seen, isAwaited = _seen.first == STATE::COLLECT || ApiManager::IsOutdated();
        // Seconds count from 1 after each update. With a polling interval of 30 the first request
        // without a change goes out when the count reaches 31. A change of state or period doesn't
        // wait for that.
        if (!hasGoneOn && !(isAwaited && WorkData::Work::Mode().Tm2().PollingIntervalSecForNewInfo() < seconds)) continue;
        // News that has come in already makes the request needless. The reply is dropped on
        // purpose: what follows goes by the data at hand.
        if (!ApiManager::HasNews()) (void)co_await ApiManager::GetNewInfo(hasGoneOn);
        const bool hasResult = LocalManager::IsNeccessaryDispDaysResult() || LocalManager::IsNeccessaryDispChamp();
        if (!hasResult) co_await ApiManager::PlayReward();
        if (hasResult || !DataManager::GetModeWork().User().Entered()) {
            // Both kinds of dialog must be closed before the scene changes, or the player would be
            // torn out of one. The loop ends with the request, so it can't be made twice.
            co_await Until([] { return !Qm::DialogManager::Instance()->IsActiveAnyDialog() && !Dialogs::IsAnyOpen(); });
            if (hasResult) RequestScene(SceneManager::Action::Ahead, SceneNames::kTM2DaysResult);
            else RequestScene(SceneManager::Action::Follow, SceneNames::kTM2Entry);
            co_return;
        }
        // Taken over even if the request failed, so one change is not asked about every second.
        // Further tries then come through isAwaited.
        _seen = momentNow();
        // The loop's increment makes this 1 again before the next pass.
        seconds = 0;
        Refresh();
        _flash->SetActive(_seen.first == STATE::PERIOD);
    }
}

// ---- Matches -------------------------------------------------------------------------------------------------------

void TopBaseObj::OnClickMatch() {
    const bool isOpen = DataManager::IsMatchEnable() && !IsBlocked(), isOver = DataManager::GetState() == STATE::END;
    // The match is open, but this player can't enter or the server names a reason against it. That
    // is explained; a tap while nothing is open and the cup isn't over just gets the refusing
    // sound below.
    if (isOpen && (!DataManager::IsEnterEnable() || !DataManager::GetModeWork().MatchDisableReason().Message().empty())) {
        Play(SoundManager::SE_NG);
        return void(Start(tellReason()));
    }
    if (!isOpen && !isOver) return void(Play(SoundManager::SE_NG));
    if (!Accept(SoundManager::SE_SELECT)) return;
    if (isOpen) MatchDataManager::SetMatchType({.type = CSDEF::MATCH::TYPE::TOURNAMENT2});
    // The same button leads to the rewards once the cup is over, unless a match is still open.
    RequestScene(SceneManager::Action::Ahead, isOpen ? SceneNames::kMatchBefore : SceneNames::kTM2Reward);
}

// Why there is no match, and where that can be changed.
Routine TopBaseObj::tellReason() {
    // This case comes first and has a plain message; there is no scene to offer.
    if (!DataManager::IsEnterEnable()) co_return co_await Qm::DialogManager::Instance()->Tell("TXT_TM__00163", "TXT_TM__00164");
    constexpr int YES = 1;
    // The question can stand open for long while stateUpdate() goes on fetching. The copy keeps
    // message, title and scene from one and the same reason.
    const auto reason = DeepCopy(DataManager::GetModeWork().MatchDisableReason());
    const int answer = co_await Qm::DialogManager::Instance()->Ask({.message = reason.Message(), .templ = Qm::DialogManager::TemplateType::NoYes, .title = reason.Title()});
    const std::string scene = reason.SceneName();
    if (answer != YES || scene.empty()) co_return;
    // The parameter is read as a deck only for the formation scene. If it's no number, the deck
    // chosen before stays as it is.
    if (const auto deck = ReadNumber<std::uint32_t>(reason.SceneParam()); deck && scene == SceneNames::kFormationMain) FormationDataManager::ShowFirstDeckId = *deck;
    RequestScene(SceneManager::Action::Ahead, scene);
}

// ---- All others ----------------------------------------------------------------------------------------------------

void TopBaseObj::OnClickReload() {
    if (Accept()) Start(reload());
}

// Not again before there can be something new.
Routine TopBaseObj::reload() {
    constexpr std::uint32_t PAUSE = 5;
    constexpr float TURN = 0.5f;
    // Blocks the screen for the request alone. It is let go before the pause, so that only the
    // reload button itself has to wait on.
    auto busy = Take();
    _reload->SetEnableRepeat(false);
    // Not awaited: the icon turns while the request is under way.
    Start(SimpleAnimation::Rotate(SimpleAnimation::EaseType::easeInOutQuad, _reload->Owner()->Find("Icon"), TURN, {}, {0, 0, -360}, 0, false));
    const Net::CommandResult reply = co_await ApiManager::GetNewInfo();
    if (!reply.HasError) co_await ApiManager::PlayReward();
    // Redrawn after a failed request too, since state and score are read from what is held
    // locally.
    Refresh();
    busy = {};
    const auto mode = WorkData::Work::Mode().Tm2();
    // The mode is read after the reply. If there is none, 5 seconds stand in for the server's
    // cache time.
    co_await Seconds(mode.Exists() ? mode.RankAndReplayListCacheSec() : PAUSE);
    _reload->SetEnableRepeat(true);
}

void TopBaseObj::OnClickSpecial() {
    if (Accept()) Start(showSpecial());
}

Routine TopBaseObj::showSpecial() {
    const auto busy = Take();
    // Both parts are asked for at once, and the flags go back to 0 when the dialog closes, so they
    // hold for this showing alone. begin() and the button both come through here.
    CacheManager::DispFlagDialogSpecial = DialogSpecialObj::TYPE_SUB | DialogSpecialObj::TYPE_MAIN;
    co_await Dialogs::Show(DIALOG::SPECIAL);
    CacheManager::DispFlagDialogSpecial = 0;
}

void TopBaseObj::OnClickMissions() {
    if (_missions) return void(Play(SoundManager::SE_NG));
    if (!Accept()) return;
    if (AcademyCommon::GetCategoryTotalNum(AcademyCommon::MissionCategory::Beginner)) return void(Start(tellBeginner()));
    // Kept in a member because it must outlast this call. Until OnRefleshMissionInfo() lets go of
    // it, another tap is refused at the top.
    _missions = Take();
    Play(SoundManager::SE_WINDOW_OPEN);
    AcademyCommon::IsChampionshipMode = true;
    SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, {}, SceneNames::kAcademyRegular);
}

Routine TopBaseObj::tellBeginner() {
    const auto busy = Take();
    co_await Qm::DialogManager::Instance()->Tell("TXT_AC__00038", "TXT_TM__00299");
}

void TopBaseObj::OnRefleshMissionInfo() {
    // Lets go of the hold from OnClickMissions() and counts the badge anew, as rewards may have
    // been taken meanwhile.
    _missions = {};
    showMissions();
}

void TopBaseObj::OnClickCoinStore() {
    if (!Accept()) return;
    CoinStoreCommon::ActiveStoreId = CoinStoreCommon::STORE_ID::TM;
    RequestScene(SceneManager::Action::Ahead, SceneNames::kCoinStorePurchase);
}

}    // namespace tm2
