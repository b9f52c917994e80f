#include "client/match/ComputeMatch.h"

#include "client/match/engine/AIRun.h"

namespace match {

std::optional<ComputedMatch> ComputeMatch(DravoInterface::drvInitData setup, std::uint32_t aiVersion,
                                          ai::IAIParser* reader, DravoInterface::drvData* control) {
    ai::AIRun run(setup, aiVersion);
    if (!run.HasStarted()) return std::nullopt;
    if (reader) reader->GetAIMatchResult = [&] { return run.Result(); };
    do {
        if (control) run.Control = *control;
    } while (run.Step(reader));
    if (reader) reader->GetAIMatchResult = nullptr;
    return ComputedMatch{run.Result().ResultData, run.Frame()};
}

}    // namespace match
