#pragma once

#include "engine/asset/Asset.h"
#include "engine/audio/Spatial.h"

namespace Tonvi {

// How labels of one spatial group sound from where they are.
struct Audio3DSettings : engine::Asset, engine::Spatial {
    std::string spatialName;
};

}    // namespace Tonvi
