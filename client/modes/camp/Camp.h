// What other screens need of the camp.
#pragma once

#include "client/Client.h"

namespace CSDEF::CAMP { enum class DIFFICULTY : std::int32_t; }

namespace CPCommon {
struct MatchInfo {
    CSDEF::CAMP::DIFFICULTY Difficulty{};
    std::uint32_t NpcId = 0, ConsumeGp = 0;
};
inline MatchInfo Match;                            // as it was chosen there
}
