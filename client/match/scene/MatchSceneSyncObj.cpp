#include "client/match/scene/MatchSceneSyncObj.h"

#include "client/match/scene/EventManager.h"
#include "client/match/scene/Match3DManager.h"
#include "client/match/scene/MatchSyncManager.h"
#include "client/match/scene/ShownMatch.h"
#include "client/sound/Sound.h"

namespace MatchScene {

STORED(MatchSceneSyncObj)

using Qm::Match3DManager, Qm::MatchSyncManager;

Routine MatchSceneSyncObj::PlayScene() {
    if (co_await Match3DManager::Instance()->SetUp(&ShownMatch::Change)) {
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

void MatchSceneSyncObj::OnBackKeyRecieved() { Tonvi::AudioManager::Play(Qm::SoundManager::SE_NG); }

}    // namespace MatchScene
