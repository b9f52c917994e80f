// Two teams that can be told apart.
#pragma once

#include "client/match/setup/StartInfo.h"

namespace MatchDataManager {

Routine CheckUniformColor();                       // if they can't, the player's opponent changes
Routine CheckUniformColorMatchBefore();            // in the modes that do so before the match

Answer<std::uint32_t> GetUniformGK(SIDE side);     // the colour of a keeper's kit, a row of MasterUniformColor

}    // namespace MatchDataManager
