#pragma once

#include "engine/data/Geometry.h"

#include <limits>

namespace engine {

// One step of `seconds` from `current` towards `goal`, which may move meanwhile. It never shoots past it and takes about
// `time` to get there. Whoever calls it keeps the velocity from step to step; it starts at none.
float Smooth(float current, float goal, float& velocity, float time, float seconds,
             float topSpeed = std::numeric_limits<float>::infinity());
Vec3 Smooth(Vec3 current, Vec3 goal, Vec3& velocity, float time, float seconds,
            float topSpeed = std::numeric_limits<float>::infinity());

}    // namespace engine
