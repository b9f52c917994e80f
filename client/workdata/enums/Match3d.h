// How a match is shown.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::MATCH3D {

// What stands above a player.
ENUM(PLAYER_LABEL_TYPE, NONE, SHORT_TEAM_NAME, PLAYER_NAME, TEAM_NAME, PLAYER_NAME_AND_TEAM_NAME)

ENUM(PERIOD_OF_TIME, NONE, DAY, NIGHT)

// When the cut scene of a goal plays.
ENUM(GOALDEMO_CONDITION, NONE, ALWAYS, SENSED_SKILL_A_INVOKED, SKILL_INVOKED_FREEKICK)

}    // namespace CSDEF::MATCH3D
