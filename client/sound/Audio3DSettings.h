#pragma once

#include "engine/asset/Asset.h"
#include "engine/audio/Spatial.h"

namespace Tonvi {

// How labels of one spatial group sound from where they are.
struct Audio3DSettings : engine::Asset, engine::Spatial {
    std::string spatialName;
    RECORD(spatialName, spatialBlend, reverbZoneMix, dopplerLevel, spread, rolloffMode, minDistance, maxDistance,
           customRolloffCurve, spatialBlendCurve, reverbZoneMixCurve, spreadCurve)
};

}    // namespace Tonvi
