// What a match was to reach besides its score.
#pragma once

#include "client/match/setup/ResultInfo.h"

namespace MatchScene {

bool IsMissionClear();                                 // the match ends early once its end condition is reached

std::vector<std::uint32_t> CheckChallengeSuccess();    // ids of the challenges that the player's team has met, of the match's result

}    // namespace MatchScene
