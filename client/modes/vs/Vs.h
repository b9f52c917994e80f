// The ladder in which players meet: what other screens need of it.
#pragma once

#include "client/net/CommandResult.h"
#include "client/workdata/enums/Uniform.h"

namespace VsModeDataManager {

constexpr char VS_MODE_MAIN_BUNDLE[] = "qm/menu/match/vs/vs_mode_main", VS_MODE_MAIN_BUNDLE_SUB[] = "qm/menu/match/vs/vs_mode_main_sub";

// Looks for an opponent, until there is one or the player has had enough.
Answer<Qm::Net::CommandResult> StartMatch(std::uint32_t deckId, CSDEF::UNIFORM::SIDE side);

std::string getStadiumRankName(std::uint32_t rank);

}    // namespace VsModeDataManager
