// The tournament of several days.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::TM2 {

ENUM(STATE, NONE = 0, BEFORE_QUALIFIERS = 1, BEFORE_FINALS = 7, FINALS = 8, FINALS_COLLECTING = 9,
     FINALS_RESULT_CONFIRMATION = 10)

// Other numbers mean no stage.
ENUM(STAGE, FINAL = 4)

// Of a day.
ENUM(STAGEGROUP, FINAL = 1)

// How hard a match will be.
ENUM(MATCH_POWER_GAP, NONE, VERY_EASY, EASY, NORMAL, HARD, VERY_HARD)

ENUM(MATCH_POWER_GAP_THRESHOLD, VERY_EASY = 0, EASY = 120, NORMAL = 180, HARD = 220, VERY_HARD = 380)

ENUM(GACHA_LEVEL, NONE, LV1_PEARL, LV2_EMERALD, LV3_RUBY, LV4_SAPPHIRE, LV5_DIAMOND)

// The id of the tournament, and the level from which users may enter.
constexpr int ID = 2, ENTRY_CONDITION_USER_LV = 5;

}    // namespace CSDEF::TM2
