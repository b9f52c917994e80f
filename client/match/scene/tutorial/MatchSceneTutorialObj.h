// The lessons over the tutorial's match, which the back key can't end.
#pragma once

#include "client/match/playback/PlayerID.h"
#include "client/match/scene/MatchSceneObj.h"
#include "client/match/scene/tutorial/TutorialStep.h"

namespace MatchScene {

class MatchSceneTutorialObj : public MatchSceneObj {
    COMPONENT(MatchSceneTutorialObj, MatchSceneObj)

    std::vector<Ref<TutorialStepObj>> _Steps;

    Routine PlayScene() override;

public:
    Routine Init(Config config) override;
    void OnBackKeyRecieved() override;
};

// A word before the kick-off. No match has it: the lessons begin with the points.
class MatchSceneTutorialMatchObj : public TutorialStepObj {
    COMPONENT(MatchSceneTutorialMatchObj, TutorialStepObj)

    Ref<TutorialWindow> _Window;
    SCENE _SceneNow{};

    void finish();

public:
    void SetUp() override;
    Routine PlayTutorial() override;
};

// Excitement points: who has earned them, and where they are gathered.
class MatchSceneTutorialEPObj : public TutorialStepObj {
    COMPONENT(MatchSceneTutorialEPObj, TutorialStepObj)

    float _WaitTime = 0.5f;                            // seconds from the moment to the first window
    Ref<TutorialWindow> _WindowPlayer, _WindowGauge;
    Ref<Object> _ObjMaskCircle;                        // a light on the player
    Ref<Object> _MarkGauge;                            // and on the gauge

    match::PlayerID _PlayerId;
    int _EpCnt = 0;

    void OnExcitementPointGet(match::PlayerID player);

public:
    void SetUp() override;
    Routine PlayTutorial() override;
};

}    // namespace MatchScene
