#include "engine/audio/Spatial.h"

#include <algorithm>

namespace engine {

float Spatial::Volume(float distance) const {
    distance = std::clamp(distance, minDistance, std::max(minDistance, maxDistance));
    if (rolloffMode == Rolloff::LOGARITHMIC) return distance > 0 ? minDistance / distance : 1;
    return distance < maxDistance ? (maxDistance - distance) / (maxDistance - minDistance) : 0;
}

}    // namespace engine
