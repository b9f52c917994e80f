// Voices.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::SOUND_VOICE {

ENUM(GROUP_CAT_1, NONE, MATCH, MENU)

}    // namespace CSDEF::SOUND_VOICE
