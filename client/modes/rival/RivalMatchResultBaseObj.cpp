/*
 * Plays back what a match against a rival has brought. Setup shows the points from before the
 * match and loads the films of the boxes; play then counts up the challenges, fills the gauge and
 * opens a box for each reward it reports. The boxes run in routines of their own, counted by
 * _opening, and the OK button waits for the last of them. OK shows the rewards for total points,
 * if there are some, and goes back to the top screen.
 */
#include "client/modes/rival/RivalMatchResultBaseObj.h"

#include "client/framework/scene/SceneNames.h"
#include "client/framework/task/TaskSet.h"
#include "client/framework/ui/MenuManager.h"
#include "client/match/setup/ResultInfo.h"
#include "client/modes/common/AfterMatch.h"
#include "client/modes/ep/EpGauge.h"
#include "client/modes/rival/RivalFilms.h"
#include "client/modes/rival/RivalMatch.h"
#include "client/modes/rival/RivalPlates.h"
#include "client/sound/LoopSound.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/RivalMatch.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

STORED(RivalMatchResultBaseObj, _missions, _txtSumPt, _txtTotalPt, _over, _gauge, _boxAnimes, _objTreasureTextTop, _treasureTemplate, _okButton)
HANDLERS(RivalMatchResultBaseObj, OnClickOk)

using namespace Qm;
using Tonvi::AudioManager::Play;

namespace {

auto reply() { return MatchDataManager::reported.after.Result().Mode().RivalMatch().EndMatch(); }

// From the state before the match, so that the total can be seen to grow from there.
std::uint32_t pointsBefore() { return MatchDataManager::reported.before.Mode().RivalMatch().Point(); }

void showPoints(Ref<Text> text, std::uint32_t points) { text->SetText(Format("{0} {1}", points, RivalMatchDataManager::RIVAL_POINT_UNIT)); }

}    // namespace

Answer<bool> RivalMatchResultBaseObj::Setup() {
    showPoints(_txtSumPt, 0);
    showPoints(_txtTotalPt, pointsBefore());
    // Challenges beyond the number of plates are left out, and _missionNum counts the plates that
    // are filled.
    for (const auto& challenge : reply().Challenges())
        if (_missionNum < _missions.size()) _missions[_missionNum++]->SetupMissionInfo(challenge.ChallengeId(), challenge.IsClear());
    // Filled but hidden: countMissions lets them appear one by one.
    for (auto& mission : _missions) mission->Hide();
    for (const auto points : {_txtSumPt->Owner(), _txtTotalPt->Owner()->Parent()}) points->SetActive(_missionNum);
    _over->SetActive(!_missionNum);
    _gauge->Setup(StrongBoxes::ReadResult());
    _objTreasureTextTop->SetActive(false);
    _okButton->SetActive(false);

    TaskSet loading(this);
    const auto& rewards = _gauge->Data().rewards;
    // The films load side by side. With 5 rewards and 3 films, 3 are loaded, and openBox gives the
    // other two just their lines.
    for (std::size_t i = 0; i < std::min(rewards.size(), _boxAnimes.size()); ++i) loading.StartTask(_boxAnimes[i]->Load(int(i), rewards[i]));
    co_await loading.Wait();
    co_return true;
}

Routine RivalMatchResultBaseObj::play() {
    constexpr double BEFORE = 0.2;
    {
        const auto busy = _busy.Take(), untilSeen = MenuManager::TakeNonInteractable();
        co_await Seconds(BEFORE);
        co_await countMissions();
        Play(SoundManager::SE_WINDOW_OPEN);
        _objTreasureTextTop->SetActive(!_gauge->Data().rewards.empty());
        // onReward starts a box without waiting for it, so Fill may be done while some still open.
        // The next line waits for these.
        co_await _gauge->Fill({this, &RivalMatchResultBaseObj::onReward});
        co_await Until([this] { return _opening.IsFree(); });
    }
    _okButton->SetActive(true);
}

// ---- The challenges ------------------------------------------------------------------------------------------------

Routine RivalMatchResultBaseObj::countMissions() {
    std::uint32_t sum = 0;
    for (std::size_t i = 0; i < _missionNum; ++i) {
        // Gives the old sum and stores the new one: at 300, a challenge worth 200 counts from 300
        // to 500.
        const std::uint32_t before = std::exchange(sum, sum + _missions[i]->Point());
        _missions[i]->Appear();
        co_await countUp(_txtSumPt, before, sum);
        if (sum == before) co_await NextFrame;             // one without points is seen to come, too
        co_await NextFrame;
    }
    co_await countUp(_txtTotalPt, pointsBefore(), pointsBefore() + sum);
}

Routine RivalMatchResultBaseObj::countUp(Ref<Text> text, std::uint32_t from, std::uint32_t to) {
    constexpr double A_SECOND = 6000;
    const LoopSound sound(from < to ? SoundManager::SE_LEVEL_GUAGE_LOOP : nullptr);
    while (from < to) {
        // At 60 frames a second this adds about 100 a frame. The last step is cut to what is left,
        // so the count ends exactly at its goal and the unsigned difference can't wrap.
        from += std::min(to - from, std::uint32_t(std::lround(A_SECOND * World::Delta())));
        showPoints(text, from);
        co_await NextFrame;
    }
}

// ---- The boxes -----------------------------------------------------------------------------------------------------

// Several may open at once. A reward without a film has its line, too.
Routine RivalMatchResultBaseObj::openBox(std::size_t number) {
    // Held until the line is in the list, not just until the film ends.
    const auto opening = _opening.Take();
    if (number < _boxAnimes.size()) co_await _boxAnimes[number]->Play();
    const auto line = Spawn(*_treasureTemplate->Owner(), _objTreasureTextTop);
    line->SetActive(true);
    line->Get<RivalMatchTreasureTextInfo>()->Setup(_gauge->Data().rewards[number]);
}

// ---- On ------------------------------------------------------------------------------------------------------------

Routine RivalMatchResultBaseObj::OnClickOk() {
    if (IsBusy()) co_return;
    const auto busy = _busy.Take();
    const auto popups = reply().TotalPointRewardPopups();
    // With popups to come, this sound is left out.
    if (!popups.Exists()) Play(SoundManager::SE_OK);
    co_await AfterMatch::ShowRewards(popups);
    go(SceneManager::Action::Follow, SceneNames::kRivalMatchTop);
}
