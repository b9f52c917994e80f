// Tells the server how a match ended, as MatchDataManager has it, and goes on from there.
#pragma once

#include "client/match/setup/MatchMode.h"

namespace MatchScene {

struct MatchEnding {
    bool isRetired = false, hasFailed = false;         // given up, perhaps as it couldn't go on
    bool isVsChallengeClearedSelf = false, isVsChallengeClearedRival = false;
};
Answer<MatchDataManager::SceneInfo> Report(MatchEnding ending);        // and says where it leads to
Routine ReportEnd(MatchEnding ending);                                 // the same, and goes there

inline void (*BeforeReport)() = nullptr;               // for developers, who may change how it went

}    // namespace MatchScene
