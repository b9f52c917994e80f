/*
 * Shows the totals of a match: fill renews the result information and hands it to the score, the
 * numbers and the button, then PlayScene runs an animation and lets the scorers appear. The
 * mission scene shares fill and the stored parts, but stops the music and picks its animation by
 * whether the goal was reached.
 */
#include "client/match/scene/totals/MatchSceneTotalObj.h"

#include "client/common/widgets/moving/TweenManager.h"
#include "client/framework/text/TextResources.h"
#include "client/match/presentation/MatchSoundMan.h"
#include "client/match/scene/MatchChallenges.h"
#include "client/match/scene/MatchInfoObj.h"
#include "client/match/scene/totals/MatchNumbersObj.h"
#include "client/match/setup/MatchQueries.h"
#include "client/match/setup/ResultInfo.h"
#include "client/sound/Sound.h"

namespace MatchScene {

STORED(MatchSceneTotalObj, _MatchInfo, _Numbers, _ObjButtonOK, _TweenManager)
HANDLERS(MatchSceneTotalObj, OnClickButtonOK)
STORED(MatchSceneTotalMissionObj, _TweenManagerClear, _TweenManagerFailed)

// The tutorial ends its match with a button of its own.
void MatchSceneTotalObj::fill() {
    // Has to come first, since _Numbers->SetUp reads resultInfo.
    MatchDataManager::resultInfo.SetInfo();
    _MatchInfo->ShowScore(Qm::TextResources::GetText("TXT_NB__00018"));
    _Numbers->SetUp();
    _ObjButtonOK->SetSprite(MatchDataManager::GetButtonType());
    _ObjButtonOK->Owner()->SetActive(!MatchDataManager::CurrentMode().isLesson);
}

Routine MatchSceneTotalObj::PlayScene() {
    fill();
    _TweenManager->Run(true, true);
    Tonvi::AudioManager::Play("se_sm_stats_01");
    // The scorers are still at alpha 0 during this half second.
    co_await Seconds(0.5);
    _Numbers->PlayScrollAnimation();
}

void MatchSceneTotalObj::OnBackKeyRecieved() {
    // The same condition hides the button in fill. Both have to agree, or a lesson could be left
    // one way and not the other.
    if (MatchDataManager::CurrentMode().isLesson) Tonvi::AudioManager::Play(Qm::SoundManager::SE_NG);
    else EndByPlayer();
}

Routine MatchSceneTotalMissionObj::PlayScene() {
    match::sound::MatchSoundMan::StopBGM();
    fill();
    (IsMissionClear() ? _TweenManagerClear : _TweenManagerFailed)->Run(true, true);
    _Numbers->PlayScrollAnimation();
    co_return;
}

}    // namespace MatchScene
