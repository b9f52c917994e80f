// Over a half: what the match shows is its own business, and it ends by itself. The player may give it up.
#include "client/match/playback/stage/MatchStageMan.h"
#include "client/match/scene/EventManager.h"
#include "client/match/scene/MatchSceneObj.h"
#include "client/sound/Sound.h"

namespace MatchScene {

class MatchScenePlaybackObj : public MatchSceneObj {
    COMPONENT(MatchScenePlaybackObj, MatchSceneObj)

    Routine PlayScene() override {
        EventManager::GetInstance()->InvokeTeamInfoEnd();
        if (const auto stages = match::stage::MatchStageMan::Instance())
            stages->SetRetireStage({std::string(StageOf(SCENE::END)), {}, [] { EventManager::GetInstance()->InvokeGivenUp(); }});
        co_return;
    }

public:
    void OnBackKeyRecieved() override { Tonvi::AudioManager::Play(Qm::SoundManager::SE_NG); }
};

// The same for matches with a goal of their own, whose layout may show it.
class MatchScenePlaybackMissionObj : public MatchScenePlaybackObj {
    COMPONENT(MatchScenePlaybackMissionObj, MatchScenePlaybackObj)
};

// The last one of a match that was played.
class MatchSceneEndObj : public MatchSceneObj {
    COMPONENT(MatchSceneEndObj, MatchSceneObj)

    Routine PlayScene() override {
        EventManager::GetInstance()->InvokeMatchEnd();
        ChangeScene();
        co_return;
    }
};

STORED(MatchScenePlaybackObj)
STORED(MatchScenePlaybackMissionObj)
STORED(MatchSceneEndObj)

}    // namespace MatchScene
