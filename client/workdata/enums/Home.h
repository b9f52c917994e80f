// The home screen.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::HOME {

// What a banner opens.
ENUM(BANNER_TOUCH_EVENT_CAT, NONE, TRANSITION, OPEN_WEBVIEW, OPEN_WEB_BROWSER)

// Which home screen.
ENUM(PROC_CAT, NORMAL, FEST)

// The page that the mission button opens.
ENUM(MISSION_LINK_TO, NONE, DEFAULT, EVENT, CHAMPIONSHIP, DAILY, WEEKLY, NORMAL)

}    // namespace CSDEF::HOME
