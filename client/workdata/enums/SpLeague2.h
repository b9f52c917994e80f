// The special league of several days.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::SP_LEAGUE2 {

ENUM(STATE, NONE, INIT, DIV_GROUPING, READY, IN_PLAY, COLLECT, DAILY, LAST_SEC_FINISHED, LAST_COLLECT, FINISHED)

}    // namespace CSDEF::SP_LEAGUE2
