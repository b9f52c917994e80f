// Box lotteries.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::BOX_GACHA {

// Whether an empty box is filled again.
ENUM(LOOP_TYPE, NONE, ONCE, LOOP)

// When a box may be filled again before it is empty.
ENUM(RESET_TYPE, NONE, ALWAYS, SPECIAL, ALL)

}    // namespace CSDEF::BOX_GACHA
