/*
 * Turns the distance between listener and voice into a volume or a curve's value.
 */
#include "engine/audio/Spatial.h"

namespace engine {

float Spatial::Volume(float distance) const {
    if (rolloffMode == Rolloff::CUSTOM) return customRolloffCurve.At(distance / maxDistance);
    distance = std::clamp(distance, minDistance, std::max(minDistance, maxDistance));
    // With a minDistance of 1, a distance of 10 gives 0.1.
    if (rolloffMode == Rolloff::LOGARITHMIC) return distance > 0 ? minDistance / distance : 1;
    // If both limits are equal, this test keeps the division from having a 0 below.
    return distance < maxDistance ? (maxDistance - distance) / (maxDistance - minDistance) : 0;
}

float Spatial::at(const Curve& curve, float number, float distance) const {
    const auto differs = [&](auto& key) { return key.value != curve.keys.front().value; };
    return std::ranges::any_of(curve.keys, differs) ? curve.At(distance / maxDistance) : number;
}

}    // namespace engine
