// Tells the server how a match ended, and goes on from there.
#pragma once

#include "client/match/setup/MatchMode.h"

namespace MatchScene {

struct MatchEnding {
    bool isRetired = false, hasFailed = false;         // given up, perhaps as it couldn't go on
    bool isVsChallengeClearedSelf = false, isVsChallengeClearedRival = false;
};
Routine ReportEnd(MatchEnding ending);

inline void (*BeforeReport)() = nullptr;               // for developers, who may change how it went

}    // namespace MatchScene
