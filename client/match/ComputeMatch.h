// Computes a whole match at once, without showing it.
#pragma once

#include "client/match/engine/AIMatchInfo.h"

namespace match {

namespace ai { struct MatchAIAnimationDB; }

struct ComputedMatch {
    DravoInterface::drvResultData result;
    int frames = 0;
};

// With the motions that playback has (`AnimDB` of the bundle qm/ma/mama) it's the match that would be shown; without any the
// setup must have their times, as the record of a match that was shown has. Whoever wants to hear of each frame is a reader;
// `control` may be changed by it. None if the match AI can't start, or while a match is shown.
std::optional<ComputedMatch> ComputeMatch(DravoInterface::drvInitData setup, std::uint32_t aiVersion, const ai::MatchAIAnimationDB* motions,
                                          ai::IAIParser* reader = nullptr, DravoInterface::drvData* control = nullptr);

}    // namespace match
