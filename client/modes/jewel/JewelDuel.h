// What other screens need of the jewel duel.
#pragma once

#include "client/Client.h"

namespace JDCommon {
inline std::uint64_t MatchRivalUserId = 0;         // who is challenged for jewels
}
