// Team skills.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::TEAMSKILL {

ENUM(RANK, NONE, D, C, B, A)

}    // namespace CSDEF::TEAMSKILL
