// One page of the line-up: a team's eleven at their places, and the team in figures.
#pragma once

#include "client/match/scene/lineup/MatchSceneSyncFormationPlayerObj.h"

namespace MatchScene {

class MatchSceneSyncFormationTeamObj;

class MatchSceneSyncFormationObj : public Component {
    COMPONENT(MatchSceneSyncFormationObj, Component)

    Ref<MatchSceneSyncFormationTeamObj> _Team;
    Ref<MatchSceneSyncFormationPlayerObj> _Player;
    bool _IsOpened = false;

public:
    void SetUp(MatchDataManager::SIDE side);           // not to be seen yet
    Routine Play(bool isFast = false);                 // ends when all is there
    bool IsOpened() const { return _IsOpened; }
    void HideTeam();
};

}    // namespace MatchScene
