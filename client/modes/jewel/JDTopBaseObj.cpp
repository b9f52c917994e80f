/*
 * Fills the top screen of the duel and answers EventTop's questions about this event: the
 * standing, the requests to send, the last result and the ranking. The labels and the daily task
 * are drawn from the work data, and the reward lists are built once the event's data is in. Setup
 * and onEntered are tied together by JDCommon::DisableGemAnime: the first reads it to choose how
 * the gem case begins, the second reads it again and clears it.
 */
#include "client/modes/jewel/JDTopBaseObj.h"

#include "client/assets/pictures/RewardAgents.h"
#include "client/common/events/EventRewards.h"
#include "client/common/widgets/moving/TweenManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/framework/util/Device.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Gacha.h"
#include "client/modes/jewel/JDGemCaseObj.h"
#include "client/modes/jewel/JDRankDrumPlateObj.h"
#include "client/modes/jewel/JDStandingObj.h"
#include "client/net/commands/Mode.h"
#include "client/sound/Sound.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Jd.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/object/Log.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

STORED(JDTopBaseObj, _standing, _gemCase, _totalCompleteValue, _dailyRewardRoot, _dailyRewardCompleteRoot, _dailyTitleText, _dailyTitleCompleteText,
       _dailyProgressText, _dailyRewardNumText, _dailyIcon, _dailyProgressSlider, _dailyTween, _popupRoot, _rankDrumPlate, _tapPrompt)
HANDLERS(JDTopBaseObj, OnRivalButtonClicked)

using namespace Qm;
using EventCommon::State;
using TextResources::GetText;
using Tonvi::AudioManager::Play;
using WorkData::Work;

// ---- What it shows -------------------------------------------------------------------------------------------------

Answer<bool> JDTopBaseObj::Setup() {
    _popupRoot->SetActive(false);
    updateInfo();
    // With the flag set the jewels lie there from the start; otherwise the case begins empty and
    // onEntered brings them in.
    _gemCase->Show(JDCommon::DisableGemAnime ? JDCommon::GetJewels() : JDCommon::Jewels());
    co_return true;
}

void JDTopBaseObj::showInfo() {
    _standing->Show();
    _totalCompleteValue->SetText(std::to_string(Work::Mode().Jd().User().JewelCompleteCnt()));
    updateDaily();
}

void JDTopBaseObj::updateDaily() {
    const auto duel = Work::Mode().Jd();
    // Also makes sure that there is a first daily reward, which is read further down without
    // another check.
    const bool isOn = (_state == State::Event || _state == State::Aggregate) && duel.DailyRewards().Exists();
    // The goal is at least 1, as it divides the progress below; a goal of 0 would also count as
    // reached with no progress at all.
    const int goal = std::max(duel.DailyClearValue(), 1), progress = duel.DailyProgressCount();
    // At 2 of 3 the open task is seen, at 3 of 3 the completed one, and when no task is on,
    // neither. startDailyAnim relies on this alpha as well.
    _dailyRewardRoot->SetAlpha(isOn && progress < goal ? 1.f : 0.f);
    _dailyRewardCompleteRoot->SetAlpha(isOn && progress >= goal ? 1.f : 0.f);
    if (!isOn) return;

    const auto task = *duel.DailyRewards().begin();
    const std::string title = WorkData::WorkUtil::GetDispStr(task.DispString());
    _dailyTitleText->SetText(title);
    _dailyTitleCompleteText->SetText(title);
    // A completed task shows its title alone; the progress, number and icon below belong to the
    // open one.
    if (progress >= goal) return;
    _dailyProgressText->SetText(Format("{0}/{1}", progress, goal));
    _dailyProgressSlider->SetValue(float(progress) / float(goal));
    // Looked for before it is read: an unknown id is logged, and the number and icon stay as they
    // were.
    if (!MasterData::Reward.Exists(std::uint32_t(task.Value())))
        return LogAs(Severity::ERROR, Format("デイリー報酬情報が存在しないエラー rewardId:{0}", task.Value()));
    const auto reward = EventCommon::RewardData::Of(MasterData::Reward[std::uint32_t(task.Value())]);
    _dailyRewardNumText->SetText(Format("x{0}", reward.Num));
    ShowPicture(_dailyIcon, TextureLoader::IconAgent::Load(reward.Cat1, reward.Cat2, reward.Cat3));
}

// The first time of each day.
void JDTopBaseObj::startDailyAnim() {
    // An alpha above 0 stands for a task that is on and not yet done, so updateDaily has to have
    // run on the current data before this.
    if (_dailyRewardRoot->Alpha() <= 0 || LocalSaveData::LoadJDData().playedDailyAnim) return;
    LocalSaveData::SaveJDDataPlayedDailyAnim(true);
    _dailyTween->Run(true, true);
    Play(SoundManager::SE_LB_SPIN1);
}

void JDTopBaseObj::setupRewards() {
    using namespace EventCommon;
    const auto duel = Work::Mode().Jd();
    const auto user = duel.User();
    // The next set is one past those completed: after 4 it is the 5th.
    const std::uint32_t jewels = duel.JewelCompleteRewardGroupId(), next = user.JewelCompleteCnt() + 1, special = duel.HighlightJewelCompleteNum();
    const auto forPicture = [&](std::uint32_t no, int column) {
        return RowsFor(BoxRewards{.caption = Format(GetText("TXT_JD__00055"), no), .group = jewels, .column = column});
    };
    std::vector<RewardRow> forJewels;
    // Without a special number or a column for it, the list starts with the next set.
    if (special && duel.HighlightJewelCompleteRewardProbCol() > 0) forJewels = forPicture(special, duel.HighlightJewelCompleteRewardProbCol());
    for (auto& row : forJewels) for (auto& reward : row.rewards) reward.IsHighlight = true;
    // With the special set at 10 and the next at 5, the rows for 10 come first and those for 5
    // follow. Once the next is the 10th too, it isn't added a second time.
    if (special != next) std::ranges::move(forPicture(next, duel.JewelCompleteRewardProbCol()), std::back_inserter(forJewels));

    _rewardPopup->Setup({{GetText("TXT_JD__POINTS"), RowsFor(PointRewards{.group = duel.TotalPtRewardGroupId(), .point = user.Pt(), .form = PointRewards::Form::PLAIN})},
                         {GetText("TXT_JD__RANKS"), RowsFor(RankRewards{.group = duel.RankingRewardGroupId(), .lastText = ""})},
                         {GetText("TXT_JD__JEWELS"), std::move(forJewels), Format(GetText("TXT_JD__COMPLETED"), user.JewelCompleteCnt())},
                         {GetText("TXT_JD__TREASURES"), RowsFor(BoxRewards{.group = std::uint32_t(duel.TreasureRewardGroupId()), .column = duel.TreasureRewardProbCol()})}});
}

// ---- What the event knows ------------------------------------------------------------------------------------------

EventTop::Standing JDTopBaseObj::standing() const {
    const auto own = Work::Mode().Jd().User();
    return {own.Exists(), own.Entered(), own.Rank()};
}

Net::RequestData JDTopBaseObj::askForData() const { return Net::Mode::Jd::GetEventData{}; }
Net::RequestData JDTopBaseObj::askForRanking() const { return Net::Mode::Jd::GetRanking{}; }

EventTop::LastResult JDTopBaseObj::lastResult() const {
    const auto result = Work::Result().Mode().Jd().GetEventData();
    return {result.Rank(), EventCommon::RewardData::AllOf(result.Rewards())};
}

// The player's own rank and points come from the work data, the others from the reply to
// GetRanking.
EventCommon::Ranking JDTopBaseObj::ranking() const {
    const auto own = Work::Mode().Jd().User();
    return EventCommon::Ranking::Of(own.Rank(), own.Pt(), Work::Result().Mode().Jd().GetRanking());
}

void JDTopBaseObj::onEventData() {
    setupRewards();
    startDailyAnim();
}

void JDTopBaseObj::onEntered() {
    // Reads and clears the flag in one step, so it holds back a single entrance and the next one
    // plays again.
    if (!std::exchange(JDCommon::DisableGemAnime, false)) _gemCase->Enter(JDCommon::GetJewels());
}

Routine JDTopBaseObj::showLastRank(std::uint32_t rank) {
    _popupRoot->SetActive(true);
    _tapPrompt->SetActive(false);
    // Called without a skip object, so the roll can't be cut short; the prompt comes back and a
    // touch is waited for only after it has ended.
    co_await _rankDrumPlate->Play(rank);
    _tapPrompt->SetActive(true);
    co_await Util::WaitTouchScreen(_popupRoot);
    _popupRoot->SetActive(false);
}

// ---- Where it leads ------------------------------------------------------------------------------------------------

Routine JDTopBaseObj::OnRivalButtonClicked() {
    if (IsBusy()) co_return;
    // Held while the answer about the duel is awaited, so that a second tap doesn't open the
    // rivals twice.
    const auto busy = _busy.Take();
    Play(SoundManager::SE_OK);
    if (co_await JDCommon::IsOnOrLeave()) go(SceneManager::Action::Ahead, SceneNames::kJDRivalSelect);
}
