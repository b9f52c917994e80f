// The match that is being prepared, played or gone on with, for those who need to know which it is.
#pragma once

#include "client/workdata/enums/Match.h"

namespace MatchDataManager {

struct Match {
    CSDEF::MATCH::TYPE type = CSDEF::MATCH::TYPE::NONE;
    std::uint32_t matchId = 0;                     // of a special match: its row in the tables
    std::uint64_t replayId = 0;
    std::uint32_t staminaCost = 0;
    bool isResume = false;
};
inline Match Current;

inline void SetMatchType(Match match) { Current = match; }
inline CSDEF::MATCH::TYPE GetMatchType() { return Current.type; }

}    // namespace MatchDataManager
