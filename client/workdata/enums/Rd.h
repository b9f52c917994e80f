// Zirizuz: sets of three matches.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::RD {

ENUM(LEVEL, NONE, CHICKEN, BEGINNER, INTERMEDIATE, ADVANCED, EXQUISITE)

// Which match of a set a deck plays.
ENUM(ORDER, NONE = -1, FIRST, MIDDLE, LAST)

// Follows from the three results.
ENUM(SETS_RESULT, NONE, ALL_LOSE, LOSE, WIN, PERFECT)

// Matches in a set.
constexpr int MAX_ORDER_NUM = 3;

}    // namespace CSDEF::RD
