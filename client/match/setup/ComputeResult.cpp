#include "client/match/setup/ComputeResult.h"

#include "client/match/ComputeMatch.h"

namespace MatchDataManager {

std::optional<ResultInfo> ComputeResult(const Qm::WorkData::Result::StartMatch::StartMatchWork& reply) {
    const std::shared_ptr<void> after(nullptr, [match = Current, info = startInfo](void*) { Current = match, startInfo = info; });
    Current = {.type = reply.MatchType(), .matchId = reply.MatchId()};
    startInfo = {.startMatchWork = DeepCopy(reply)};
    SetInfoOfReply();
    DravoInterface::drvInitData setup;
    setup.Setup();
    const auto match = match::ComputeMatch(std::move(setup), startInfo.AIVersion);
    if (!match) return std::nullopt;
    ResultInfo result;
    result.SetInfo(match->result);
    return result;
}

}    // namespace MatchDataManager
