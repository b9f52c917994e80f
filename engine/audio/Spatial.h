#pragma once

namespace engine {

enum class Rolloff { LOGARITHMIC, LINEAR, CUSTOM };

// How a voice sounds from where it is.
struct Spatial {
    float spatialBlend = 1;                      // 0 is the same everywhere
    float reverbZoneMix = 1;                     // kept for its users: there are no reverb zones
    float dopplerLevel = 1;
    int spread = 0;                              // degrees
    Rolloff rolloffMode = Rolloff::LOGARITHMIC;
    float minDistance = 1, maxDistance = 500;    // between them the volume falls

    float Volume(float distance) const;
    float Blend(float distance) const { return spatialBlend; }
    float Spread(float distance) const { return float(spread); }
};

}    // namespace engine
