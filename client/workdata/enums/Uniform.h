// Kits.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::UNIFORM {

// Counts from 1, unlike TEAM::SIDE.
ENUM(SIDE, NONE, HOME, AWAY)

}    // namespace CSDEF::UNIFORM
