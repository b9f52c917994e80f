// The match that is being prepared or played, for those who need to know which it is.
#pragma once

#include "client/workdata/enums/Match.h"

namespace MatchDataManager {

inline CSDEF::MATCH::TYPE matchType = CSDEF::MATCH::TYPE::NONE;
inline std::uint32_t matchId = 0;                  // of a special match: its row in the tables

inline CSDEF::MATCH::TYPE GetMatchType() { return matchType; }

}    // namespace MatchDataManager
