// What other screens need of the ladder in which players meet. Its own screens are not there yet.
#pragma once

#include "client/net/CommandResult.h"
#include "client/workdata/enums/Uniform.h"

namespace VsModeDataManager {

// Looks for an opponent, until there is one or the player has had enough.
Answer<Qm::Net::CommandResult> StartMatch(std::uint32_t deckId, CSDEF::UNIFORM::SIDE side);

std::string getStadiumRankName(std::uint32_t rank);

}    // namespace VsModeDataManager
