// How a match ends that nobody watches: a league's, or one of a set. It takes some milliseconds, and the match that is being prepared or
// played stays what it is.
//
//     const auto result = MatchDataManager::ComputeResult(Work::Result().StartMatch());
//     if (result) showGoals(result->Team(SIDE::HOME).teamStats.uScore, result->Team(SIDE::HOME).scoredPlayer);
#pragma once

#include "client/match/setup/ResultInfo.h"

namespace MatchDataManager {

// Of the server's answer to its start. None while another match is shown, or if the match AI can't start.
std::optional<ResultInfo> ComputeResult(const Qm::WorkData::Result::StartMatch::StartMatchWork& reply);

}    // namespace MatchDataManager
