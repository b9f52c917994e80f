// Announcements at start-up.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::ANNOUNCEMENT {

ENUM(DISP_FREQ_CAT, NONE, ONLY_ONCE, DAILY, EVERY_STARTUP)

ENUM(DISP_CAT, WEB, VANIM, MOVIE)

}    // namespace CSDEF::ANNOUNCEMENT
