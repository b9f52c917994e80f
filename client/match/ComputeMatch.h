// Computes a whole match at once, without showing it.
#pragma once

#include "client/match/engine/AIMatchInfo.h"

namespace match {

struct ComputedMatch {
    DravoInterface::drvResultData result;
    int frames = 0;
};

// Whoever wants to hear of each frame is a reader; `control` may be changed by it. None if the match AI can't start, or while
// a match is shown.
std::optional<ComputedMatch> ComputeMatch(DravoInterface::drvInitData setup, std::uint32_t aiVersion,
                                          ai::IAIParser* reader = nullptr, DravoInterface::drvData* control = nullptr);

}    // namespace match
