// Special matches.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::SP_MATCH {

ENUM(CAT, NONE, GUERRILLA, SKILL, PRESENT)

}    // namespace CSDEF::SP_MATCH
