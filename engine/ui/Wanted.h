#pragma once

#include "engine/data/Enum.h"

namespace engine {

ENUM(Axis, X, Y)

// How long a widget wants to be along one axis: at least, if there is room, and its share of what is left (0: nothing).
struct Wanted { float least = 0, preferred = 0, share = 0; };

}    // namespace engine
