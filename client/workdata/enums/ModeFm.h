// Friend Battle.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::MODE_FM {

// Of a room.
ENUM(MATCH_STATE, NONE, WAITING_FOR_GUEST_ENTRY, WAITING_FOR_GUEST_READY_TO_MATCH, WAITING_FOR_HOST_START_MATCH,
     READY_TO_MATCH, FINISHED, HOST_LEAVED)

// What a match costs.
constexpr int CONSUME_BP = 1;

}    // namespace CSDEF::MODE_FM
