/*
 * Computes a whole match from the reply that starts it and returns its result with both sides'
 * parameter totals. The first function loads the motions, the second computes with them; if either
 * fails, the answer is empty.
 */
#include "client/match/setup/ComputeResult.h"

#include "client/assets/Assets.h"
#include "client/match/ComputeMatch.h"
#include "client/match/setup/EpReward.h"

namespace MatchDataManager {

Answer<std::optional<ResultWithTotals>> ComputeResult(StartMatchWork reply) {
    reply = DeepCopy(reply);                           // the next one may come while the motions are loaded
    const auto motions = co_await Qm::Assets::Load<match::ai::MatchAIAnimationDB>("qm/ma/mama", "AnimDB");
    co_return motions ? ComputeResult(reply, *motions) : std::nullopt;
}

std::optional<ResultWithTotals> ComputeResult(const StartMatchWork& reply, const match::ai::MatchAIAnimationDB& motions) {
    // Has to live until the return: the calls below take no match as a parameter but work on
    // shared data such as startInfo.
    const OtherMatch other({.type = reply.MatchType(), .matchId = reply.MatchId()}, {.startMatchWork = DeepCopy(reply)});
    SetInfoOfReply();
    DravoInterface::drvInitData setup;
    setup.Setup();
    match::ai::SetActionTimes(setup, &motions);
    if (SetDebugMatchInitData) SetDebugMatchInitData(setup, false);
    const auto match = match::ComputeMatch(std::move(setup), startInfo.AIVersion, nullptr);
    if (!match) return std::nullopt;
    ResultWithTotals result;
    result.SetInfo(match->result);
    // Taken from shared data too, so before other ends.
    result.paramTotals = {GetParamTotal(SIDE::HOME), GetParamTotal(SIDE::AWAY)};
    return result;
}

}    // namespace MatchDataManager
