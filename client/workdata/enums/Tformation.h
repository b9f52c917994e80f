// Tactical formations.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::TFORMATION {

// What a reset of the masteries is paid with.
ENUM(RESET_CONSUME_CAT, MONEY, LBP)

constexpr int MIN_MASTERY_LEVEL = 0, MAX_MASTERY_LEVEL = 5, MASTERY_NUM = 9, MAX_ABILITY_NUM = 5;

}    // namespace CSDEF::TFORMATION
