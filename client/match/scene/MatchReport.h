// Tells the server how a match ended, and goes on from there.
#pragma once

#include "client/match/setup/MatchMode.h"

namespace MatchScene {

struct MatchEnding {
    bool isRetired = false;
    bool isVsChallengeClearedSelf = false, isVsChallengeClearedRival = false;
};
Routine ReportEnd(MatchEnding ending);

}    // namespace MatchScene
