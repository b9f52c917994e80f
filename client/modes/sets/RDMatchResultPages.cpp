/*
 * Fills the two result pages from the work data kept before and after the report, and plays them
 * as coroutines. Setup reads the numbers and leaves the page ready but unseen; Play then brings it
 * in step by step and calls its caller back at the moment that deserves a remark. Setup has to
 * come first, since it leaves behind the index of the last match, the number of filled rows and
 * the balance to count up to. The tap receiver is passed in from outside and handed on to the
 * rows.
 */
#include "client/modes/sets/RDMatchResultPages.h"

#include "client/common/widgets/ImageSelecter.h"
#include "client/common/widgets/NumberPlate.h"
#include "client/framework/dialog/WindowAction.h"
#include "client/framework/task/TaskSet.h"
#include "client/framework/util/Numbers.h"
#include "client/match/setup/ResultInfo.h"
#include "client/modes/sets/RDMatchPlates.h"
#include "client/sound/LoopSound.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Rd.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/ui/Text.h"

STORED(RDMatchResultSetsPageObj, _teamPlateObj, _orderPlateObjs, _attentionIconObjs, _setsLostText, _levelText)
STORED(RDMatchResultItemObj, _titleText, _pointNum, _setsImage)
STORED(RDMatchResultPointPageObj, _window, _detailItems, _totalItem, _haveItem)

using MatchDataManager::reported;
using Qm::SoundManager;

// ---- The set -------------------------------------------------------------------------------------------------------

void RDMatchResultSetsPageObj::Setup() {
    using enum CSDEF::MATCH::RESULT;
    const auto set = reported.after.Result().Mode().Rd().EndMatch().RdSet();
    const auto results = set.GetMatchResults();
    _score = RDCommon::GetSetsResult(results);
    // Wins and losses together tell how many matches have a result: 2 wins and 1 loss give index
    // 2, the third plate. Without any the index is -1, and Play ends before the last result.
    _lastMatchIndex = _score.wins + _score.losses - 1;
    _lastMatchResult = _lastMatchIndex < 0 ? NONE : results[std::size_t(_lastMatchIndex)];
    _levelText->SetText(RDCommon::GetLevelText(set.EntryLevel()));
    _teamPlateObj->Setup(set.Rival());
    // The plate of the last match starts blank, because Play brings it in like the others and
    // reveals its result afterwards.
    for (std::size_t i = 0; i < _orderPlateObjs.size(); ++i)
        _orderPlateObjs[i]->Setup(set.Rival(), int(i) == _lastMatchIndex ? NONE : results[i], false);
    for (auto& icon : _attentionIconObjs) icon->Hide();
    Owner()->SetActive(false);
}

Routine RDMatchResultSetsPageObj::Play(Ref<TapToSkip> skip, Callback<> onLastResult) {
    constexpr double BEFORE = 0.2, BETWEEN = 0.1;
    Owner()->SetActive(true);
    co_await Seconds(BEFORE);
    co_await _teamPlateObj->FrameIn();
    // The plates start 0.1 seconds apart and may overlap. The set is waited for as a whole, so
    // that nothing below begins while a plate is still moving.
    Qm::TaskSet plates(this);
    for (auto& plate : _orderPlateObjs) {
        co_await Seconds(BETWEEN);
        plates.StartTask(plate->FrameIn());
    }
    co_await plates.Wait();
    // Read from the work data before the report. The number serves as an index and may lie past
    // the last icon, in which case none beats.
    const std::size_t drawn = reported.before.Mode().Rd().EventUser().RdSet().DrewMatch();
    if (drawn < _attentionIconObjs.size()) _attentionIconObjs[drawn]->StartHeartBeat();
    co_await skip->Wait(BEFORE);
    if (_lastMatchIndex < 0) co_return;
    onLastResult();
    co_await _orderPlateObjs[std::size_t(_lastMatchIndex)]->SetMatchResult(_lastMatchResult);
}

// ---- A line of points ----------------------------------------------------------------------------------------------

void RDMatchResultItemObj::Setup(const std::string& title, std::uint32_t point, Mark mark) {
    if (!title.empty()) _titleText->SetText(title);
    if (_setsImage) _setsImage->SetValue(mark);
    _pointNum->SetDispNum(point);
    Owner()->SetActive(false);
}

Routine RDMatchResultItemObj::CountTo(std::uint32_t point, Ref<TapToSkip> skip) {
    // With a tap already made there is neither count nor sound. The loop sound belongs to this
    // block, so it is over before the final number is set.
    if (!skip->IsAsked()) {
        const LoopSound sound(SoundManager::SE_LEVEL_GUAGE_LOOP);
        _pointNum->SetGoalNum(point, NumberPlate::DEFAULT_ANIME_TIMER_SEC);
        co_await Until([=, this] { return skip->IsAsked() || !_pointNum->IsBusy(); });
    }
    // Needed after a tap too, as the count may have been left halfway.
    _pointNum->SetDispNum(point);
}

// ---- The points ----------------------------------------------------------------------------------------------------

void RDMatchResultPointPageObj::Setup() {
    using Item = RDMatchResultItemObj;
    const auto pointsIn = [](const Qm::WorkData::WorkData& work) { return work.Mode().Rd().EventUser().Common().Pt(); };
    const auto end = reported.after.Result().Mode().Rd().EndMatch();
    const std::uint32_t before = pointsIn(reported.before);
    _havePointAfter = pointsIn(reported.after);
    _rewardNum = 0;
    for (auto& item : _detailItems) item->Owner()->SetActive(false);
    const auto add = [this](const auto& line, Item::Mark mark) {       // those beyond the rows are in the sum all the same
        if (_rewardNum == _detailItems.size()) return;
        _detailItems[_rewardNum++]->Setup(Qm::WorkData::WorkUtil::GetDispStr(line.DispString()), std::uint32_t(line.Value()), mark);
    };
    // The mark is chosen before the row is added, while _rewardNum is still 0, so at most the
    // first of these lines can carry DETERMINATION.
    for (const auto line : end.PtRewards()) add(line, !_rewardNum && end.IsDeterminationAchieved() ? Item::DETERMINATION : Item::NONE);
    for (const auto line : end.SetsPtRewards()) add(line, Item::SETS);
    // Taken from the two balances instead of the rows, so it stays right when there are more
    // rewards than rows: 1000 before and 1300 after show 300.
    _totalItem->Setup("", Qm::Util::USub(_havePointAfter, before));
    // Starts at the old balance; Play counts it up to the new one at the end.
    _haveItem->Setup("", before);
    _window->Owner()->SetActive(false);
}

Routine RDMatchResultPointPageObj::Play(Ref<TapToSkip> skip, Callback<> onTotal) {
    constexpr double INTERVAL = 0.5;
    const auto show = [](Ref<RDMatchResultItemObj> item) {
        Tonvi::AudioManager::Play(SoundManager::SE_CARD_GET);
        item->Owner()->SetActive(true);
    };
    Owner()->SetActive(true);
    _window->Open();
    // A tap doesn't shorten this wait: the rows come when the window has finished opening.
    co_await Until([this] { return !_window->IsBusy(); });
    co_await skip->Wait(INTERVAL);
    for (std::size_t i = 0; i < _rewardNum; ++i) {
        show(_detailItems[i]);
        co_await skip->Wait(INTERVAL);
    }
    onTotal();
    show(_totalItem);
    co_await skip->Wait(INTERVAL);
    show(_haveItem);
    co_await skip->Wait(INTERVAL);
    co_await _haveItem->CountTo(_havePointAfter, skip);
}
