// Players in a match.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::PLAYER {

// Stamina: its range, and what half time brings back.
ENUM(HP, MIN = 0, MAX = 100, RECOVERY_HALFTIME = 25)

ENUM(INJURY, NONE, LIGHT, HEAVY)

ENUM(WARNING, NONE, YELLOW, YELLOW2, RED)

// Rating of a player after a match.
ENUM(RANK, WORST, BAD, NORMAL, GOOD, BEST)

}    // namespace CSDEF::PLAYER
