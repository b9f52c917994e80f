// The device.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::SYSTEMS {

ENUM(OS, NONE, ANDROID, IOS)

}    // namespace CSDEF::SYSTEMS
