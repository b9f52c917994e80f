/*
 * Shows how a journey match went, first the challenges and then the rewards. Setup fills the page
 * from the report of the match and hides what has to come later; once the scene has appeared, play
 * runs the panel, the challenges one after the other, the film of the complete reward and the
 * reward popups, and then brings the OK button. The small functions at the top read the report at
 * each call, so nothing of it is stored here but the state of each challenge. SetUp of a challenge
 * has to run before its Play, which picks the look by that state.
 */
#include "client/modes/journey/JourneyTheWorldResultBaseObj.h"

#include "client/assets/pictures/RewardAgents.h"
#include "client/common/events/RewardData.h"
#include "client/common/widgets/moving/StageAnimation.h"
#include "client/common/widgets/moving/TweenManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/master/Challenges.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Stage.h"
#include "client/match/setup/ResultInfo.h"
#include "client/modes/common/AfterMatch.h"
#include "client/modes/journey/JourneyTheWorldDataManager.h"
#include "client/sound/Sound.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Jw.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/effect/ParticleSystem.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

STORED(JourneyTheWorldResultChallenge, _No, _TxtContent, _looks)
STORED(JourneyTheWorldResultBaseObj, _txtStage, _dataChallenges, _tweenChallengesPanel, _completeVanim, _textNum, _ObjCompleteImage, _ObjButtonOk)
HANDLERS(JourneyTheWorldResultBaseObj, OnClickOk)

using namespace Qm;
using JourneyTheWorldDataManager::Spot;
using TextResources::GetText;

namespace {

constexpr char REWARD[] = "item";                      // the name of its picture in the film

auto report() { return MatchDataManager::reported.after.Result().Mode().Jw().EndMatch(); }
auto journey() { return MatchDataManager::reported.after.Mode().Jw(); }
Spot playedSpot() { return {report().WorldId(), report().StageId()}; }
// What stands in the work data after the match, whereas report() tells what this match itself has
// changed.
auto playedChallenges() { return journey().Worlds()[report().WorldId()].Stages()[report().StageId()].Challenges(); }

Routine playTweens(Ref<TweenManager> tweens) {
    if (!tweens) co_return;
    tweens->Run(true, true);
    // The tweens can go away while they run. Then the wait ends too, instead of asking an empty
    // reference.
    co_await Until([=] { return !tweens || !tweens->CheckMoving(); });
}

}    // namespace

// ---- A challenge ---------------------------------------------------------------------------------------------------

void JourneyTheWorldResultChallenge::SetUp() {
    // The first clears are asked first: a challenge that was met just now can be set in the work
    // data as well, and would then pass for ALREADY_CLEARED.
    _state = report().FirstClearChallenges()[_No].Value() ? NOW_CLEAR : playedChallenges()[_No].Value() ? ALREADY_CLEARED : NOT_CLEAR;
    const auto group = MasterData::JwStage[playedSpot().StageRow()].ChallengeGroupId();
    // The key is made of group and number: group 12 and challenge 3 give row 1203.
    _TxtContent->SetText(ChallengeText(MasterData::JwChallenge[group * 100 + _No]));
    // The state serves as index, so the looks must lie in the order of the enum: not met, met
    // earlier, met now. Play takes the same entry with at(), which throws if the list is too
    // short.
    for (std::size_t i = 0; i < _looks.size(); ++i) _looks[i]->SetActive(i == _state);
}

Routine JourneyTheWorldResultChallenge::Play() {
    const auto look = _looks.at(_state);
    co_await playTweens(look->Get<TweenManager>());
    // Only after the tweens have ended, and only if this look has any sparks below it.
    if (const auto sparks = look->GetFirstBelow<ParticleSystem>()) sparks->Play();
}

// ---- The page ------------------------------------------------------------------------------------------------------

Answer<bool> JourneyTheWorldResultBaseObj::Setup() {
    if (!report().WorldId()) co_return false;          // the match was of a journey that is over
    _txtStage->SetText(Format("{0}  {1}", Format(GetText("TXT_JW__00002"), report().WorldId()), Format(GetText("TXT_JW__STAGE"), report().StageId())));
    for (auto& challenge : _dataChallenges) challenge->SetUp();
    // The number comes with its stage of the film, the other two at the end of play.
    for (auto& hidden : {_textNum->Owner(), _ObjCompleteImage, _ObjButtonOk}) hidden->SetActive(false);
    // Loaded while the page is still being set up, so that play can start the film without a wait.
    if (report().CompleteRewardPopup().Exists()) co_await loadComplete();

    // After the very last stage there is nothing new on the map
    const bool isLast = playedSpot() == Spot{journey().LastWorldId(), journey().LastWorldStageId()};
    // A first clear reward is taken as the sign that a new stage has opened. Without one the flag
    // is left as it is, not taken back.
    if (report().FirstClearRewardPopup().Exists() && !isLast) JourneyTheWorldDataManager::IsPlayAnimNext = true;
    co_return true;
}

Routine JourneyTheWorldResultBaseObj::loadComplete() {
    const auto rewards = EventCommon::RewardData::AllOf(report().CompleteRewardPopup().Rewards());
    if (rewards.empty()) co_return;
    // Only the first reward gets its picture and number into the film.
    const auto& reward = rewards.front();
    _textNum->SetText(Format("x{0}", reward.Num));
    // Hooked up before the film can run, so that onStage hears of each stage it reaches.
    _completeVanim->Reached.Add({this, &JourneyTheWorldResultBaseObj::onStage});
    co_await _completeVanim->Load(JourneyTheWorldDataManager::JOURNEY_THE_WORLD_SUB_BUNDLE, "Match_ani_jw_complete_vanim", "Match_ani_jw_complete_info");
    _completeVanim->SetPicture(REWARD, co_await TextureLoader::LoadPicture<Texture>(TextureLoader::IconAgent::Find(reward.Cat1, reward.Cat2, reward.Cat3)));
}

void JourneyTheWorldResultBaseObj::onStage(const std::string& stage) {
    // The number is a text of its own and not part of the film, so it has to wait for the moment
    // when the film makes room for it.
    if (stage == "itemNumIn") _textNum->Owner()->SetActive(true);
}

Routine JourneyTheWorldResultBaseObj::play() {
    {
        // Held to the end of this block, which closes before the OK button appears. Until then
        // OnClickOk turns down taps, and the back button with them.
        const auto busy = _busy.Take();
        co_await playTweens(_tweenChallengesPanel);
        for (auto challenge : _dataChallenges) co_await challenge->Play();
        if (report().CompleteRewardPopup().Exists()) {
            _completeVanim->PlayFrom("strt_frame");
            co_await _completeVanim->Wait("compEnd");
        }
        // One challenge that isn't met is enough to turn it off: true, true, false gives false.
        bool isComplete = true;                        // also without any challenges
        for (const auto challenge : playedChallenges()) isComplete &= challenge.Value();
        _ObjCompleteImage->SetActive(isComplete);
        // Each call is awaited, so the popups come one after the other: challenges, first clear,
        // wins.
        co_await AfterMatch::ShowRewards(report().TotalChallengeRewardPopups());
        co_await AfterMatch::ShowRewards(report().FirstClearRewardPopup());
        co_await AfterMatch::ShowRewards(report().TotalMatchWinRewardPopups());
    }
    _ObjButtonOk->SetActive(true);
}

void JourneyTheWorldResultBaseObj::OnClickOk() {
    // OnClickBackButton comes through here too, so the check also keeps the back button from
    // cutting the rewards short.
    if (IsBusy()) return;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    go(SceneManager::Action::Follow, SceneNames::kJourneyTheWorldTop);
}
