#pragma once

#include "engine/anim/Curve.h"

namespace engine {

enum class Rolloff { LOGARITHMIC, LINEAR, CUSTOM };

// How a voice sounds from where it is. The curves go from the listener (0) to the largest distance (1); one that is level
// leaves the plain number in force.
struct Spatial {
    float spatialBlend = 1;                      // 0 is the same everywhere
    float reverbZoneMix = 1;                     // kept for its users: there are no reverb zones
    float dopplerLevel = 1;
    int spread = 0;                              // degrees
    Rolloff rolloffMode = Rolloff::LOGARITHMIC;
    float minDistance = 1, maxDistance = 500;    // between them the volume falls
    Curve customRolloffCurve = Curve::Lines({{0, 1}, {1, 0}});
    Curve spatialBlendCurve = Curve::Lines({{0, 0}, {1, 0}});
    Curve reverbZoneMixCurve = Curve::Lines({{0, 1}, {1, 1}});
    Curve spreadCurve = Curve::Lines({{0, 0}, {1, 0}});

    float Volume(float distance) const;
    float Blend(float distance) const { return at(spatialBlendCurve, spatialBlend, distance); }
    float Spread(float distance) const { return at(spreadCurve, float(spread), distance); }

private:
    float at(const Curve& curve, float number, float distance) const;
};

}    // namespace engine
