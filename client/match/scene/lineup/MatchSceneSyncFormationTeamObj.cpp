/*
 * Fills one team's panel before kick-off from startInfo: its name, its emblem and a radar chart of
 * its deck's parameters.
 */
#include "client/match/scene/lineup/MatchSceneSyncFormationTeamObj.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/formation/FormationRadarChartBaseObj.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/match/setup/MatchQueries.h"
#include "engine/ui/Text.h"

namespace MatchScene {

STORED(MatchSceneSyncFormationTeamObj, _TextTeam, _ImageEmblem, _RadarChart)

using MatchDataManager::startInfo;

void MatchSceneSyncFormationTeamObj::SetUp(CSDEF::TEAM::SIDE side) {
    const auto& team = startInfo.Team(side);
    _TextTeam->SetText(team.teamName);
    // Just the right side can be secret. Its chart is then hidden rather than filled, since the
    // shape would give the strength away.
    if (side == startInfo.Right() && MatchDataManager::IsRivalSecret()) _RadarChart->Hide();
    else _RadarChart->init(team.deckInfo.Params, false);
    Qm::ShowPicture(_ImageEmblem, Qm::TextureLoader::EmblemAgent::Load(team.emblemId, false));
}

}    // namespace MatchScene
