// The first sub-scene: loads the match, and lets two who watch it together begin at the same time.
#pragma once

#include "client/match/scene/MatchSceneObj.h"

namespace MatchScene {

class MatchSceneSyncObj : public MatchSceneObj {
    COMPONENT(MatchSceneSyncObj, MatchSceneObj)

    Routine PlayScene() override;

public:
    void OnBackKeyRecieved() override;
};

}    // namespace MatchScene
