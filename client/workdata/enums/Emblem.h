// Emblems.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::EMBLEM {

// A still picture or an animation.
ENUM(TYPE, NONE, SPRITE, FLASH)

}    // namespace CSDEF::EMBLEM
