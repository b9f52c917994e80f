// Matches that developers' tools play from nothing but what the match AI is told: without a server, a player's account and rewards.
//
//     co_await tools::PlayMatch(Owner(), co_await tools::MatchConfigOf(record));
#pragma once

#include "client/match/engine/DravoResults.h"
#include "client/match/playback/MatchConfig.h"

namespace tools {

// Both teams in plain kits, with all panels that a developer wants.
Answer<std::shared_ptr<match::MatchConfig>> MatchConfigOf(std::shared_ptr<const DravoInterface::drvInitData> record);

// Both halves, below that object, and how they ended. None if they came to no end; to stop it, stop the routine.
Answer<std::optional<DravoInterface::drvResultData>> PlayMatch(Ref<Object> parent, std::shared_ptr<match::MatchConfig> config);

inline Counted PlainMatches;                           // held by each; they leave no dumps

}    // namespace tools
