#pragma once

#include "engine/data/Enum.h"

namespace engine {

// Of something in its area.
ENUM(Alignment, UPPER_LEFT, UPPER_CENTER, UPPER_RIGHT, MIDDLE_LEFT, MIDDLE_CENTER, MIDDLE_RIGHT, LOWER_LEFT, LOWER_CENTER, LOWER_RIGHT)

}    // namespace engine
