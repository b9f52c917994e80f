/*
 * Runs the event's first screen: works out the stage of the event from the clock, shows the page
 * for it and leads on to the rooms, the store, popups and help. Setup fills the screen from the
 * data at hand; once the scene stands, and whenever _requestUpdate is set, updateState asks the
 * server, tells the results and refreshes the pages. OnUpdate starts that refresh only while
 * nothing is busy. The handlers therefore test IsBusy first, those that wait keep a hold() until
 * they're done, and a refresh after them is asked for through _requestUpdate.
 */
#include "client/modes/legion/LegionTop.h"

#include "client/assets/pictures/RewardAgents.h"
#include "client/cards/list/CardListCommon.h"
#include "client/common/DrxCommon.h"
#include "client/common/events/EventCommon.h"
#include "client/common/events/EventRewards.h"
#include "client/common/rewards/ItemUtil.h"
#include "client/common/widgets/moving/StageAnimation.h"
#include "client/framework/StartingOver.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/MenuManager.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/modes/common/AfterMatch.h"
#include "client/modes/legion/LegionParts.h"
#include "client/modes/legion/LegionPopups.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/platform/WebViewManager.h"
#include "client/sound/Sound.h"
#include "client/store/coins/CoinStoreCommon.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Legion.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/UserResult.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

STORED(LegionTopBaseObj, _eventPage, _matchButton, _entryPageView, _collectPageView, _eventEndPageView, _lastPlaceText, _preEntryRoot, _entryButton, _entriedDummyButton, _eventDayTimeObj,
       _groupRankView, _coinIcon, _coinText, _chanceItemText, _totalPtText, _nextRewardRestPt, _bonusTimeText, _bonusLine, _nextRewardIcon, _dayResult, _rewardPopup, _rankingPopup, _logPopup,
       _teamAssignPopup, _bonusBaloonObj)
HANDLERS(LegionTopBaseObj, OnMatchButtonClicked, OnEntryButtonClicked, OnRewardButtonClicked, OnRankingButtonClicked, OnLogButtonClicked, OnBonusBaloonPopupOpen,
         OnStoreButtonClicked, OnHelpButtonClicked, OnTeamInfoButtonClicked, OnClickBackButton)

using namespace Qm;
using enum SceneManager::Action;
using LegionCommon::DailyEventState, LegionCommon::TotalEventState;
using TextResources::GetText;
using Tonvi::AudioManager::Play;
using WorkData::Work;
namespace Send = Net::Mode::Legion;

namespace {

// These count the pages in the order setupRewards lists them, and OnRewardButtonClicked marks
// ranks by them, so the two must change together.
enum RewardPage { GROUP, TEAM, TOTAL, POINTS };

bool hasHelped = false;                                // once in a run of the game
[[maybe_unused]] const bool JOINED = StartingOver::JoinAccount([] { hasHelped = false; });

auto legion() { return Work::Mode().Legion(); }
bool isMatchTime() {
    const auto matches = legion().System().Schedule().TodaysMatchSchedule();
    return DrxCommon::IsWithinPeriod(matches.StartDt(), matches.EndDt());
}

}    // namespace

// ---- What it shows -------------------------------------------------------------------------------------------------

Answer<bool> LegionTopBaseObj::Setup() {
    // The local notes belong to one event: with another id they're reset before showFirstHelp and
    // showTeam read them. An id of 0 resets nothing.
    if (const auto id = legion().System().LegionId(); id && LegionCommon::LoadData().LegionId != id) LegionCommon::ResetData(id);
    CardListCommon::SetSelectUserCardId(TeamRooms::LoadCurrenUserCardId(LegionCommon::ROOMS));     // training has left its own there
    // Comes before the updates below, which choose by the state what to show. _ground starts out
    // equal to it, so the background is set anew only if the stage changes later.
    _state = LegionCommon::GetEventState(HxTime::GetNowJST());
    _ground = _state.total;
    updateInfo();
    setupRewards();
    updateViewMode();
    // Keeps the screen busy until OnAppearSceneEnd, so that no refresh starts and no button acts
    // while the scene is still coming in.
    _arriving = hold();
    co_return true;
}

// Both parts are released when the pair is destroyed or overwritten. A coroutine keeps it in a
// local, so an early co_return frees the screen too.
LegionTopBaseObj::Hold LegionTopBaseObj::hold() { return {_busy.Take(), MenuManager::TakeNonInteractable()}; }

void LegionTopBaseObj::OnAppearSceneEnd() {
    _arriving = {};
    Start(updateState(true));
}

// Once a second. What changes while the screen is busy is seen to afterwards.
void LegionTopBaseObj::OnUpdate() {
    const DateTime now = HxTime::GetNowJST();
    // The second test catches a clock that was set back: without it nothing would be updated until
    // the old time is reached again.
    if (now.SecondsSince(_cachedDateTime) >= 1 || now < _cachedDateTime) {
        _cachedDateTime = now;
        _eventDayTimeObj->UpdateTime(now);
        updateBonusTelop(now);
        // _state takes the new value at once, but the pages follow only with updateState. The flag
        // keeps the change in mind until the screen is free.
        if (const auto state = LegionCommon::GetEventState(now); std::exchange(_state, state) != state) _requestUpdate = true;
    }
    if (_requestUpdate && !IsBusy()) Start(updateState(false));
}

void LegionTopBaseObj::updateInfo() {
    using namespace TextureLoader;
    const auto user = legion().User();
    const auto coins = ItemUtil::GetRewardHaveNum(CSDEF::REWARD::CATE::STORE_COIN, std::uint32_t(CoinStoreCommon::STORE_ID::LEGION), 0);
    _coinText->SetText(std::to_string(coins.num));
    ShowPicture(_coinIcon, IconAgent::Load(CSDEF::REWARD::CATE::STORE_COIN, std::uint32_t(CoinStoreCommon::STORE_ID::LEGION)));
    _chanceItemText->SetText(Format("x{0}", user.ChanceItemNum()));
    _totalPtText->SetText(std::to_string(user.TotalPt()));
    EventCommon::NextReward next;
    // A next reward is looked for only after entry and before the event has ended. Otherwise next
    // stays empty: the points show INVALID_POINT and the icon gets an empty picture.
    if (user.IsFirstEntry() && (_state.total == TotalEventState::PreEntry || _state.total == TotalEventState::Event))
        next = EventCommon::GetNextPointRewardData(legion().System().TotalPtRewardGroupId(), user.TotalPt());
    _nextRewardRestPt->SetText(next.reward ? std::to_string(next.restPoint) : EventCommon::INVALID_POINT);
    const auto reward = next.reward.value_or(EventCommon::RewardData());
    ShowPicture(_nextRewardIcon, next.reward ? IconAgent::Load(reward.Cat1, reward.Cat2, reward.Cat3) : LoadPicture<Sprite>({}));
}

void LegionTopBaseObj::updateBonusTelop(DateTime now) {
    constexpr int MINUTE = 60, HOUR = 60 * MINUTE;
    const bool isOn = LegionCommon::IsBonusTime(now);
    _bonusLine->SetColor(ToColor(isOn ? "#ffc53d" : "#0b1630c8"));
    _bonusTimeText->SetColor(ToColor(isOn ? "#2b1c00" : "#f4f7ff"));
    const auto tell = [&](DateTime until, const char* hours, const char* minutes) {
        // Whole hours from one hour on, else whole minutes, both rounded down: 5400 s left gives
        // 5400 / 3600 = 1 hour, 3599 s gives 59 minutes, 59 s gives 0 minutes.
        const auto left = std::int64_t(until.SecondsSince(now));
        _bonusTimeText->SetText(left >= HOUR ? Format(GetText(hours), left / HOUR) : Format(GetText(minutes), left / MINUTE));
    };
    _bonusTimeText->Owner()->Parent()->SetActive(_state == LegionCommon::EventState{TotalEventState::Event, DailyEventState::Playable});
    // The first period that isn't over decides, so this relies on their coming in order of time.
    // With 12:00-13:00 and 20:00-21:00 at 13:30, the first is skipped and the second is 23400 s
    // away, told as 6 hours.
    for (const auto bonus : legion().System().Schedule().TodaysBonusSchedules()) {
        if (bonus.EndDt() < now) continue;
        if (now < bonus.StartDt()) return tell(bonus.StartDt(), "TXT_LEGION__BONUS_IN_HOURS", "TXT_LEGION__BONUS_IN_MINUTES");
        return tell(bonus.EndDt(), "TXT_LEGION__BONUS_FOR_HOURS", "TXT_LEGION__BONUS_FOR_MINUTES");
    }
    _bonusTimeText->SetText(GetText("TXT_LEGION__BONUS_OVER"));
}

void LegionTopBaseObj::updateViewMode() {
    using enum DailyEventState;
    // A team id of 0 means no team yet. On a playable day of the event that alone chooses between
    // the entry page, for id 0, and the match button, for an id such as 7.
    const bool isBefore = _state.total == TotalEventState::PreEntry, isOn = _state.total == TotalEventState::Event, hasTeam = legion().LegionTeam().Common().TeamId() != 0;
    _eventPage->SetActive(!isBefore);
    _preEntryRoot->SetActive(isBefore);
    _entryButton->SetActive(!legion().User().IsFirstEntry());
    _entriedDummyButton->SetActive(legion().User().IsFirstEntry());
    _entryPageView->SetActive(isOn && _state.daily == Playable && !hasTeam);
    _matchButton->SetActive(isOn && _state.daily == Playable && hasTeam);
    _collectPageView->SetActive(isOn && (_state.daily == Aggregate || _state.daily == Blank));
    _eventEndPageView->SetActive(!isBefore && !isOn);
    _lastPlaceText->SetText(legion().User().UserRank() ? std::to_string(legion().User().UserRank()) : EventCommon::INVALID_RANK);
    _groupRankView->Owner()->SetActive(isOn);
}

void LegionTopBaseObj::setupRewards() {
    using namespace EventCommon;
    const auto system = legion().System();
    _rewardPopup->Setup({{GetText("TXT_LEGION__GROUP"), RowsFor(RankRewards{.group = system.GroupRankRewardGroupId()})},
                         {GetText("TXT_LEGION__TEAM"), RowsFor(RankRewards{.group = system.InTeamRankRewardGroupId()})},
                         {GetText("TXT_LEGION__ALL"), RowsFor(RankRewards{.group = system.PersonalRankRewardGroupId()})},
                         {GetText("TXT_LEGION__POINTS"), RowsFor(PointRewards{.group = system.TotalPtRewardGroupId(), .point = legion().User().TotalPt(), .form = PointRewards::Form::ALONE})}}, POINTS);
}

// ---- What the server has to tell -----------------------------------------------------------------------------------

// Results are those of this answer only: without one there is nothing to tell.
Routine LegionTopBaseObj::updateState(bool isAppear) {
    // Held to the end of the coroutine, dialogs included, so that no second refresh starts in
    // between. The flag is cleared before the request: a change that OnUpdate notices while
    // waiting sets it again and brings another round.
    const auto busy = hold();
    _requestUpdate = false;
    if (_state.total == TotalEventState::None) {
        co_await EventCommon::TellItIsOver();
        co_return go(Reset, SceneNames::kHome);
    }
    const Net::CommandResult reply = co_await Net::Request(Send::GetEventData{});
    // Time has passed during the request, so the state is worked out again. The background is set
    // only if the stage differs from the one it was last made for.
    _state = LegionCommon::GetEventState(HxTime::GetNowJST());
    if (std::exchange(_ground, _state.total) != _state.total) co_await LegionCommon::SetBg();
    updateInfo();
    // The copy keeps the results as they are while the dialogs are waited for. After a failed
    // request the pages are still refreshed from the data at hand.
    if (!reply.HasError && reply.Work()) co_await showResults(WorkData::DeepCopy(Work::Result().Mode().Legion().GetEventData()));
    updateViewMode();
    if (isAppear) co_await showFirstHelp();
    co_await showTeam();
    _groupRankView->Update();
}

Routine LegionTopBaseObj::showResults(WorkData::Result::Mode::Legion::GetEventData::GetEventDataWork results) {
    // Day 0 stands for no day's result, and rank 0 below for no final one. Both can come in one
    // answer, the day first.
    if (results.LastDailyResult().Day()) co_await showDay(results.LastDailyResult());
    const auto last = results.FinalResult();
    if (!last.UserRank()) co_return;
    co_await DialogManager::Instance()->Ask({.message = Format(GetText("TXT_LEGION__LAST_RANK"), last.UserRank()), .title = GetText("TXT_LEGION__LAST_TITLE"), .option = MessageDialog::Option::SpacedLeft()});
    co_await AfterMatch::ShowRewards(last.Rewards());
}

// Its clips have a frame for each number. Without the film the rewards are told all the same.
Routine LegionTopBaseObj::showDay(WorkData::Result::Mode::Legion::GetEventData::LastDailyResultWork day) {
    // The two place clips go no further than frame 100: place 137 of 250 is shown as 100 of 100.
    constexpr std::uint32_t MAX_VANIM_TEAMRANK = 100;
    _dayResult->Owner()->SetActive(true);
    if (co_await _dayResult->Load(LegionCommon::BUNDLE_SUB_PATH, "Match_ani_legion_dayresult_vanim", "Match_ani_legion_dayresult_info")) {
        _dayResult->Rest();
        const std::uint32_t place = std::min(day.InTeamRank(), MAX_VANIM_TEAMRANK), members = std::min(day.MemberNum(), MAX_VANIM_TEAMRANK);
        // The day's clip is one frame ahead of its number, day 3 being frame 4, while the others
        // use the number itself: group rank 2 is frame 2.
        for (auto [clip, frame] : {std::pair{"_root.day_num", day.Day() + 1}, {"_root.result_num", day.GroupRank()}, {"_root.mc_my_num", place}, {"_root.mc_total_num", members}})
            _dayResult->ShowFrame(clip, int(frame));
        co_await _dayResult->Play("aniEnd", 2);
    }
    co_await AfterMatch::ShowRewards(day.Rewards());
    _dayResult->Clear();
    _dayResult->Owner()->SetActive(false);
}

// The first time in an event.
Routine LegionTopBaseObj::showFirstHelp() {
    if (hasHelped || LegionCommon::LoadData().ShowHelp) co_return;
    hasHelped = true;
    auto data = LegionCommon::LoadData();
    data.ShowHelp = true;
    LegionCommon::SaveData(data);
    WebViewManager::OpenWebViewSite(LegionCommon::HELP_URL);
    // Waits until the page and any dialog are closed; otherwise the team popup could come up while
    // they're still open.
    co_await Until([] { return !WebViewManager::IsWebViewOpen() && !DialogManager::Instance()->IsActiveAnyDialog(); });
}

// Once on each day of it.
Routine LegionTopBaseObj::showTeam() {
    const std::uint32_t day = legion().System().Day();
    // The day is stored only after the popup has closed, so one that was cut short shows again.
    // The data is loaded afresh then, so that nothing saved meanwhile is overwritten.
    if (!day || !legion().LegionTeam().Exists() || LegionCommon::LoadData().LastTeamEntryDay == day) co_return;
    co_await _teamAssignPopup->Show();
    auto data = LegionCommon::LoadData();
    data.LastTeamEntryDay = day;
    LegionCommon::SaveData(data);
}

// ---- Where it leads ------------------------------------------------------------------------------------------------

bool LegionTopBaseObj::IsBusy() const { return PlainBody::IsBusy() || WebViewManager::IsWebViewOpen(); }

void LegionTopBaseObj::OnClickBackButton() {
    if (!IsBusy()) go(Back);
}

Routine LegionTopBaseObj::OnMatchButtonClicked() {
    if (IsBusy()) co_return;
    const auto busy = hold();
    Play(SoundManager::SE_OK);
    // The button stays as updateViewMode left it until the next refresh, so state and match period
    // are tested again at the click. The refresh asked for after the dialog brings the pages up to
    // date.
    if (_state.daily == DailyEventState::Playable && isMatchTime()) co_return go(Ahead, SceneNames::kLegionRoomSelect);
    co_await DialogManager::Instance()->Tell("TXT_LEGION__CLOSED_TITLE", "TXT_LEGION__CLOSED", MessageDialog::Option::SpacedLeft());
    _requestUpdate = true;
}

Routine LegionTopBaseObj::OnEntryButtonClicked() {
    if (IsBusy()) co_return;
    const auto busy = hold();
    Play(SoundManager::SE_OK);
    // The reply isn't looked at: the entry shows in the user's data, which updateViewMode reads.
    // Before the event only the two buttons change places; on any other page a whole refresh
    // follows, which can show the team too.
    std::ignore = co_await Net::Request(Send::Entry{});
    if (_preEntryRoot->IsOn()) updateViewMode();
    else _requestUpdate = true;
}

Routine LegionTopBaseObj::OnRewardButtonClicked() {
    if (IsBusy()) co_return;
    const auto busy = hold();
    Play(SoundManager::SE_OK);
    const auto user = legion().User();
    const bool hasTeam = legion().LegionTeam().Exists();
    // 0 is passed where the player has no rank: without a team for the first two, without an entry
    // for the total.
    _rewardPopup->MarkRank(GROUP, hasTeam ? legion().LegionTeam().Common().GroupRank() : 0);
    _rewardPopup->MarkRank(TEAM, hasTeam ? user.InTeamRank() : 0);
    _rewardPopup->MarkRank(TOTAL, user.IsFirstEntry() ? user.UserRank() : 0);
    co_await _rewardPopup->Show();
    _requestUpdate = true;
}

Routine LegionTopBaseObj::OnRankingButtonClicked() {
    if (IsBusy()) co_return;
    const auto busy = hold();
    Play(SoundManager::SE_OK);
    // Each page is filled after its own reply, and an error at either request ends the click
    // without opening the popup.
    if ((co_await Net::Request(Send::GetMemberData{})).HasError) co_return;
    _rankingPopup->UpdateTeamPage();
    if ((co_await Net::Request(Send::GetUserRanking{})).HasError) co_return;
    _rankingPopup->UpdateRankPage();
    co_await _rankingPopup->Show();
    _requestUpdate = true;
}

Routine LegionTopBaseObj::OnLogButtonClicked() {
    if (IsBusy()) co_return;
    const auto busy = hold();
    Play(SoundManager::SE_OK);
    if ((co_await Net::Request(Send::GetHistory{})).HasError) co_return;
    co_await _logPopup->Show();
    _requestUpdate = true;
}

Routine LegionTopBaseObj::OnBonusBaloonPopupOpen() {
    if (IsBusy()) co_return;
    const auto busy = hold();
    Play(SoundManager::SE_OK);
    co_await _bonusBaloonObj->Show();
}

void LegionTopBaseObj::OnStoreButtonClicked() {
    if (IsBusy()) return;
    Play(SoundManager::SE_OK);
    // Set before leaving, since go isn't told which store is meant.
    CoinStoreCommon::ActiveStoreId = CoinStoreCommon::STORE_ID::LEGION;
    go(Ahead, SceneNames::kCoinStorePurchase);
}

void LegionTopBaseObj::OnHelpButtonClicked() {
    if (!IsBusy()) WebViewManager::OpenWebViewSite(LegionCommon::HELP_URL);
}

void LegionTopBaseObj::OnTeamInfoButtonClicked() {
    if (!IsBusy()) Play(SoundManager::SE_OK);
}
