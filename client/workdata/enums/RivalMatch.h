// Rival Match.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::RIVAL_MATCH {

// The difficulty that a challenge belongs to.
ENUM(MODE, NONE, EASY, NORMAL, HARD, COMMON)

}    // namespace CSDEF::RIVAL_MATCH
