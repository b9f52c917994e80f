// Camp.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::CAMP {

// What camp coins buy for a card.
ENUM(PRACTICE_CAT, NONE, TRAINING, SENSE_LOTTERY, SKILL_UP, LEVEL_UP, LIMIT_BREAK)

ENUM(BONUS_CAT, NONE, REGULAR, BIG)

ENUM(DIFFICULTY, NONE, EASY, NORMAL, HARD)

}    // namespace CSDEF::CAMP
