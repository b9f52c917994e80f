// What other screens need of matches.
#pragma once

namespace CSDEF::MATCH { enum class TYPE : std::int32_t; }

// The match to be played, or gone on with.
namespace MatchDataManager {

struct Match {
    CSDEF::MATCH::TYPE type{};
    std::uint32_t matchId = 0;
    std::uint64_t replayId = 0;
    std::uint32_t staminaCost = 0;
    bool isResume = false;
};
inline Match Current;

inline void SetMatchType(Match match) { Current = match; }

}    // namespace MatchDataManager

namespace match::MatchResume {

bool Clear();                                      // forgets how an interrupted match stood; false if there was none

}    // namespace match::MatchResume
