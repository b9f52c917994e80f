// The second stadium event. The first one, RS, is its twin.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::RS2 {

// Difficulties.
ENUM(MATCH_CAT, NONE, EASY, NORMAL, HARD)

// Kinds of bosses.
ENUM(BATTLE_CAT, NONE, NORMAL, MEGA, GIGA, FRIEND)

// State of the fight with a boss.
ENUM(BATTLE_STATUS, NONE, ENABLE, FINISHED, RETIRED, TIME_UP)

// What a boss drops beyond the usual.
ENUM(BATTLE_EVENT, NONE, REWARD_DROP_PROB_UP, REWARD_DROP_FIX, REWARD_DROP_DOUBLE)

ENUM(DEFEAT_REWARD_CAT, NONE, BRONZE, SILVER, GOLDEN, PURPLE)

ENUM(EVENT_STATUS, NONE, PLAY, COLLECTING, RESULT)

}    // namespace CSDEF::RS2
