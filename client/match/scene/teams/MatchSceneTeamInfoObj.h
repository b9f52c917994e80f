// Both teams with emblem and name, over the match before its kick-off: there from the beginning, and seen when the scene's events
// say so.
#pragma once

#include "client/match/scene/MatchSceneObj.h"

class MatchInfoObj;

namespace MatchScene {

class MatchSceneTeamInfoObj : public MatchSceneObj {
    COMPONENT(MatchSceneTeamInfoObj, MatchSceneObj)

    Ref<MatchInfoObj> _Teams;

    Routine PlayScene() override;

public:
    Routine Init(Config config) override;
};

}    // namespace MatchScene
