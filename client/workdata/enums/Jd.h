// Jewel Duel.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::JD {

ENUM(JEWEL_CAT, NONE, FIXED, RANDOM)

}    // namespace CSDEF::JD
