// The tutorial.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::TUTORIAL {

// END is 9, not 6, so adding 1 to CONFIRM does not reach it.
ENUM(PROGRESS, NONE = 0, MATCH = 1, TEAM_NAME = 2, UNIFORM = 3, EMBLEM = 4, CONFIRM = 5, END = 9)

constexpr int MATCH_SETTING_ID = 7, CLEAR_ADD_BADGE_ID = 21;

}    // namespace CSDEF::TUTORIAL
