/*
 * Runs the match AI to its end in one call: it waits for its turn, prepares the setup, steps the
 * run and returns the result with the frame count.
 */
#include "client/match/ComputeMatch.h"

#include "client/match/engine/AIRun.h"
#include "client/match/engine/MatchAIAnimationDB.h"

namespace match {

std::optional<ComputedMatch> ComputeMatch(DravoInterface::drvInitData setup, std::uint32_t aiVersion, const ai::MatchAIAnimationDB* motions,
                                          ai::IAIParser* reader, DravoInterface::drvData* control) {
    constexpr std::chrono::seconds PATIENCE{5};        // others are computed in less, but one that is shown takes minutes
    std::unique_lock turn(ai::AIRun::Turn, PATIENCE);
    if (!turn) {
        engine::Log("no match can be computed while another one is shown");
        return std::nullopt;
    }
    if (motions) ai::SetActionTimes(setup, motions);
    ai::AIRun run(setup, aiVersion, std::move(turn));
    if (!run.HasStarted()) return std::nullopt;
    if (reader) reader->GetAIMatchResult = [&] { return run.Result(); };
    do {
        // Copied before each step, so what the reader changes during one step counts from the
        // next.
        if (control) run.Control = *control;
    } while (run.Step(reader));
    // The callback refers to the local run, so it has to go before run does.
    if (reader) reader->GetAIMatchResult = nullptr;
    return ComputedMatch{run.Result().ResultData, run.Frame()};
}

}    // namespace match
