/*
 * Sets up one side's players and figures, and plays the entrance of the players; SetUp has to come
 * before Play.
 */
#include "client/match/scene/lineup/MatchSceneSyncFormationObj.h"

#include "client/match/scene/lineup/MatchSceneSyncFormationTeamObj.h"

namespace MatchScene {

STORED(MatchSceneSyncFormationObj, _Team, _Player)

// Where both teams are compared another panel has the figures.
void MatchSceneSyncFormationObj::SetUp(MatchDataManager::SIDE side) {
    if (MatchDataManager::IsMatchCorrect()) HideTeam();
    else _Team->SetUp(side);
    _Player->SetUp(side);
}

Routine MatchSceneSyncFormationObj::Play(bool isFast) {
    // Set before the wait, so IsOpened is already true while the cards come in.
    _IsOpened = true;
    co_await _Player->PlayPlayer(isFast ? 0 : 1);
}

void MatchSceneSyncFormationObj::HideTeam() { _Team->Owner()->SetActive(false); }

}    // namespace MatchScene
