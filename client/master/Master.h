// The static tables of the game, for who needs a single value of them.
#pragma once

#include "engine/data/Geometry.h"

namespace Qm::Master {

// By the number of its text id. The built-in ones are there before the client has met its server. A missing text is
// empty, and logged.
std::string FindText(std::int32_t id, bool builtIn);
bool HasText(std::int32_t id, bool builtIn);

engine::Color TeamColor(std::uint32_t leagueTeamId);    // white if it has none

}    // namespace Qm::Master
