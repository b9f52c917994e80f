// What an earlier run left unfinished.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::SUSPEND {

ENUM(CAT, NONE, MATCH, GACHA, SELECT_KNACK, RTG_GACHA)

}    // namespace CSDEF::SUSPEND
