// Eleven Match.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::EM {

ENUM(DIFFICULTY, NONE, EASY, NORMAL, HARD)

// Of a room.
ENUM(GROUP_MATCH_STATE, NONE = 0, WAITING_FOR_READY_HOST = 1, SECOND_POLLING_OK = 2, DESTROYED = 99)

// Grades after a match.
ENUM(EPP_CALC_GRADE, NONE, C, C_PLUS, B, B_PLUS, A, A_PLUS, S, S_PLUS)

constexpr int EM_ID_NORMAL = 1;

}    // namespace CSDEF::EM
