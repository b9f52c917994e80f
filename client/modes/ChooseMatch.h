// Chooses a match as the screen of its mode would, for visits that begin there.
#pragma once

#include "client/match/MatchDataManager.h"

namespace MatchDataManager {

// The id is the mode's: of the first road a stage, where the first section that isn't won is played; of the tournament itself.
// Leads to the next screen.
void ChooseMatch(CSDEF::MATCH::TYPE type, std::uint32_t id);

}    // namespace MatchDataManager
