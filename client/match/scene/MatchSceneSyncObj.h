// The first sub-scene: loads the match while the player looks at the line-ups, and lets two who watch it together begin at the same
// time.
#pragma once

#include "client/match/scene/MatchSceneObj.h"

namespace MatchScene {

class MatchSceneSyncFormationObj;

class MatchSceneSyncObj : public MatchSceneObj {
    COMPONENT(MatchSceneSyncObj, MatchSceneObj)

    Ref<MatchSceneSyncFormationObj> _FormationLeft, _FormationRight;

    Routine PlayScene() override;
    Routine PlayFormation();

public:
    Routine Init(Config config) override;
    Routine Finish() override;
    void OnBackKeyRecieved() override;
};

}    // namespace MatchScene
