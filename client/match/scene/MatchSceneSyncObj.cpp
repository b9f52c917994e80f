#include "client/match/scene/MatchSceneSyncObj.h"

#include "client/framework/ui/SpinnerManager.h"
#include "client/match/scene/EventManager.h"
#include "client/match/scene/Match3DManager.h"
#include "client/match/scene/MatchSyncManager.h"
#include "client/match/scene/ShownMatch.h"
#include "client/match/scene/lineup/MatchSceneSyncFormationObj.h"
#include "client/match/setup/MatchQueries.h"
#include "client/sound/Sound.h"
#include "engine/ui/CanvasGroup.h"

namespace MatchScene {

STORED(MatchSceneSyncObj, _FormationLeft, _FormationRight)

using MatchDataManager::startInfo;
using Qm::Match3DManager, Qm::MatchSyncManager, Qm::SpinnerManager;

Routine MatchSceneSyncObj::Init(Config config) {
    co_await MatchSceneObj::Init(config);
    if (MatchDataManager::IsDispTips()) co_return SpinnerManager::Instance()->StartTips(MatchDataManager::CreateMatchTipsIds());
    _FormationLeft->SetUp(startInfo.Left());
    _FormationRight->SetUp(startInfo.Right());
}

Routine MatchSceneSyncObj::PlayScene() {
    const Running lineups = Start(PlayFormation());
    if (co_await Match3DManager::Instance()->SetUp(&ShownMatch::Change)) {
        co_await lineups;
        co_await Match3DManager::Instance()->SetStage(std::string(StageOf(_SceneConfig->Scene)), nullptr);
        Match3DManager::Instance()->PlayStage();
        const auto sync = MatchSyncManager::Instance();
        sync->StartSync();
        co_await Until([=] { return !sync->IsSync(); });
    } else {
        EventManager::GetInstance()->InvokeMatchStartResigned();
    }
    ChangeScene();
}

// The left one, then the right one. Matches whose loading has tips go without.
Routine MatchSceneSyncObj::PlayFormation() {
    constexpr double COMPARED = 4.5;                   // seconds for which the teams' comparison is seen
    if (MatchDataManager::IsDispTips()) co_return;
    co_await NextFrame;                                // the head with both teams has hidden itself by then
    const auto hub = EventManager::GetInstance();
    if (MatchDataManager::IsMatchCorrect()) hub->InvokeTeamInfoStart();
    else hub->InvokeTeamInfoEnd();
    _FormationLeft->Owner()->Get<CanvasGroup>()->SetAlpha(1);
    co_await _FormationLeft->Play();
    co_await Seconds(1);
    _FormationLeft->Owner()->Get<CanvasGroup>()->SetAlpha(0);
    _FormationRight->Owner()->Get<CanvasGroup>()->SetAlpha(1);
    co_await _FormationRight->Play();
    co_await Seconds(1);
    if (!MatchDataManager::IsMatchCorrect()) co_return;
    _FormationRight->Owner()->Get<CanvasGroup>()->SetAlpha(0);
    hub->InvokeTeamCorrectInfoStart();
    co_await Seconds(COMPARED);
}

Routine MatchSceneSyncObj::Finish() {
    SpinnerManager::Instance()->StopTips();
    co_await Until([] { return !SpinnerManager::Instance()->TipsBusy(); });
}

void MatchSceneSyncObj::OnBackKeyRecieved() { Tonvi::AudioManager::Play(Qm::SoundManager::SE_NG); }

}    // namespace MatchScene
