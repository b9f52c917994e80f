// How a match ends that nobody watches: a league's, or one of a set. It takes some milliseconds, and the match that is being prepared or
// played stays what it is.
//
//     const auto result = co_await MatchDataManager::ComputeResult(Work::Result().StartMatch());
//     if (result) showGoals(result->Team(SIDE::HOME).teamStats.uScore, result->Team(SIDE::HOME).scoredPlayer);
#pragma once

#include "client/match/engine/MatchAIAnimationDB.h"
#include "client/match/setup/ResultInfo.h"

namespace MatchDataManager {

using Qm::WorkData::Result::StartMatch::StartMatchWork;

struct ResultWithTotals : ResultInfo {
    std::array<std::uint32_t, 2> paramTotals{};    // what home and away team are worth, as their match shows it
};

// Of the server's answer to its start. None while another match is shown, or if something that it needs is missing.
Answer<std::optional<ResultWithTotals>> ComputeResult(StartMatchWork reply);

// The same at once, for who has the times of the motions: `AnimDB` of the bundle "qm/ma/mama".
std::optional<ResultWithTotals> ComputeResult(const StartMatchWork& reply, const match::ai::MatchAIAnimationDB& motions);

}    // namespace MatchDataManager
