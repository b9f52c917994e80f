// The colours of a club; white if its row has none.
#pragma once

#include "client/Client.h"
#include "engine/data/Geometry.h"

namespace Qm { struct MasterLeagueTeam; }

namespace ExMasterLeagueTeam {

Color GetTeamColor(const Qm::MasterLeagueTeam& team);
Color GetTeamSubColor(const Qm::MasterLeagueTeam& team);

}    // namespace ExMasterLeagueTeam
