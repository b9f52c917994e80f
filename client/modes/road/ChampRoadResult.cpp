/*
 * Stages the result of a first-road match in two steps. Setup() fills the list and takes the marks
 * off whatever was newly met; show(), started once the scene has appeared, puts them back one
 * after another, gives the rewards and lastly brings the return button. Which stage, section and
 * challenges are meant comes from the match report. The steps wait through pause(), so one tap
 * that sets _isHurried shortens all that remain.
 */
#include "client/modes/road/ChampRoadResult.h"

#include "client/common/widgets/moving/SimpleAnimation.h"
#include "client/framework/scene/SceneNames.h"
#include "client/match/setup/ResultInfo.h"
#include "client/modes/common/AfterMatch.h"
#include "client/modes/road/Challenges.h"
#include "client/modes/road/Road.h"
#include "client/sound/Sound.h"
#include "client/workdata/nodes/Cm.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"

STORED(CRAfterSeasonBaseObj, _list, _btnReturn)
HANDLERS(CRAfterSeasonBaseObj, OnClickBackButton)

using namespace Qm;
using Tonvi::AudioManager::Play;

namespace {

constexpr std::uint32_t LAST_CHALLENGE = 3;            // with it come the rewards

auto report() { return MatchDataManager::reported.after.Result().Mode().Cm().EndMatch(); }
// The report only names the stage and the section; their state is read from the player's present
// work.
auto playedSection() { return WorkData::Work::Mode().Cm().Stages()[report().StageId()].Secs()[report().Sec()]; }

}    // namespace

Answer<bool> CRAfterSeasonBaseObj::Setup() {
    // Without the section there is nothing to fill the list with, so this stands before anything
    // is touched.
    if (!playedSection().Exists()) co_return false;
    _btnReturn->SetActive(false);
    _list->Setup(playedSection());
    for (const auto challenge : report().FirstClearChallenges())
        if (const auto line = _list->Line(challenge.Index())) line->SetStar(false), line->SetTaken(false);
    // Taken off in every case; giveRewards() puts it on again if the section is complete.
    _list->Complete()->SetTaken(false);
    co_return true;
}

Routine CRAfterSeasonBaseObj::show() {
    co_await Seconds(1);
    // Taps count from here on: during the first second OnPointerUp() ignores them.
    _isStaging = true;
    // The loop is suspended in each drop(), so it walks over a copy and not over the live work.
    const auto section = DeepCopy(playedSection());
    // The order is that of the section, not of the report. A challenge without a line in the list,
    // or without an entry in the report, is passed over.
    for (const auto challenge : section.Challenges())
        if (const auto line = _list->Line(challenge.Index()); line && report().FirstClearChallenges()[challenge.Index()].Exists()) co_await drop(line);
    // Only the presence of the line counts, not whether its challenge was met.
    if (_list->Line(LAST_CHALLENGE)) co_await giveRewards(section.IsComplete());
    // Both wishes are set, as either the regular list or that of the event may be the next to
    // open; each takes back only its own.
    if (report().IsNextUnlock() || report().ClearRewardPopup().Exists()) Road::First.ScrollSecStage = {true, true};
    _btnReturn->SetActive(true);
}

Routine CRAfterSeasonBaseObj::drop(Ref<CMHomeChallengeItemData> line) {
    constexpr double REST = 0.5;
    // The mark shrinks from double size to its normal one. Nothing waits for the animation here,
    // so the pause after it runs at the same time.
    const auto land = [this](Ref<Object> mark) { Start(SimpleAnimation::ChangeScale(SimpleAnimation::EaseType::easeOutCubic, mark, .2f, {2, 2, 1}, {1, 1, 1}, 0, false)); };
    Play(SoundManager::SE_RTG_RANK_FLASH01);
    line->SetStar(true);
    land(line->Star());
    // The two rests make one second for each challenge, unless the player hurries.
    co_await pause(REST);
    Play(SoundManager::SE_CARD_GET);
    line->SetTaken(true);
    land(line->Plate());
    co_await pause(REST);
}

Routine CRAfterSeasonBaseObj::giveRewards(bool isComplete) {
    if (isComplete) {
        _list->Complete()->SetTaken(true);
        co_await pause(0.1);
        Play(SoundManager::SE_RM_CHALLENGE_CLEAR);
        co_await pause(0.5);
    }
    // Both popups are shown even if the section isn't complete; isComplete decides only about the
    // plate and its sound. Each is awaited, so they don't overlap.
    co_await AfterMatch::ShowRewards(report().CompleteRewardPopup());
    co_await AfterMatch::ShowRewards(report().ClearRewardPopup());
}

Routine CRAfterSeasonBaseObj::pause(double seconds) {
    // The end is fixed once: begun at 12.0 with 0.5 seconds, the wait lasts until 12.5. A tap in
    // between ends it early, and later pauses find _isHurried set already.
    const double end = World::Time() + seconds;
    co_await Until([this, end] { return _isHurried || World::Time() >= end; });
}

void CRAfterSeasonBaseObj::OnPointerUp(const PointerEvent&) {
    // The order matters: a tap before the staging returns without setting _isHurried. Afterwards
    // the first tap sets it and goes on, and further ones find it true and return.
    if (!_isStaging || std::exchange(_isHurried, true)) return;
    Log("演出スキップ！！");
    Play(SoundManager::SE_OK);
}

void CRAfterSeasonBaseObj::OnClickBackButton() {
    if (IsBusy()) return;
    Play(SoundManager::SE_OK);
    const bool isLost = MatchDataManager::Current.result == CSDEF::MATCH::RESULT::LOSE;
    // A defeat is asked for first and outweighs the clear reward. Otherwise that reward leads to
    // the list of stages, and without it the way goes back to the opponents.
    go(SceneManager::Action::Follow, isLost ? SceneNames::kCRGameOver : report().ClearRewardPopup().Exists() ? SceneNames::kCRSelectLeague : SceneNames::kCRHome);
}
