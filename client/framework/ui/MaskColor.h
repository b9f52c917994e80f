#pragma once

#include "engine/data/Geometry.h"

namespace Qm {

// Of the masks behind dialogs.
inline constexpr engine::Color DEFAULT_MASK_COLOR = engine::Color::Bytes(0, 0, 0, 170);

}    // namespace Qm
