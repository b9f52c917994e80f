// VS Mode.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::VS {

// What a bonus challenge asks for.
ENUM(CHALLENGE_CAT, LEAD_SCORE, GOAL_DIFF_WIN, HAT_TRICK, SCORED_MFDFGK, YELLOW_CARD_NUM, NO_LOST_POINT, LOST_POINT_NUM,
     EP_RATE_ON_FINISHED, SHOOT_COUNT, GOALED_ON_OUTSIDE_PA, SP_SKILL_COUNT, SCORED_COUNT)

}    // namespace CSDEF::VS
