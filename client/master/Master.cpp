/*
 * Answers single questions about texts and team colours, so that callers need not include the
 * table classes. It keeps no state and reads the tables in use at the call.
 */
#include "client/master/Master.h"

#include "client/master/ExMasterLeagueTeam.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/master/tables/String.h"

namespace Qm::Master {

std::string FindText(std::int32_t id, bool builtIn) {
    return std::string(builtIn ? MasterData::PreString[id].Value() : MasterData::String[id].Value());
}

bool HasText(std::int32_t id, bool builtIn) { return builtIn ? MasterData::PreString.Exists(id) : MasterData::String.Exists(id); }

engine::Color TeamColor(std::uint32_t leagueTeamId) {
    const auto team = MasterData::LeagueTeam[leagueTeamId];
    // Exists is asked first because reading a column of a missing row would log a warning.
    return team.Exists() ? ExMasterLeagueTeam::GetTeamColor(team) : engine::Color();
}

}    // namespace Qm::Master
