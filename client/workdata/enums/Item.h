// Items.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::ITEM {

ENUM(CATE, NONE, PARAM_RECOVERY, SP_SKILL_MATERIAL, CARD_EXP, SP_MATCH_UNLOCK, UNIVERSAL_GLORY, YELL)

// What an item recovers.
ENUM(RECOVERY_PARAM_CAT, NONE, GP, BP)

// What its value means.
ENUM(RECOVERY_VALUE_CAT, NONE, RATE, FIXED_VALUE)

ENUM(USE_RECOVERY_ITEM_RESULT, SUCCESS, UNUSED, EXCESS)

constexpr int SP_MATCH_UNLOCK_ITEM_ID = 1, SP_MATCH_UNLOCK_MINUTES = 30;

// Item ids: grades of the universal glory, and what trains cards. From EXP_LIMITBREAK_BORDER on they break limits, from
// EXP_ADD_KNACK_BORDER on they add senses.
constexpr int UNIVERSAL_GLORY_A = 1, UNIVERSAL_GLORY_B = 2, UNIVERSAL_GLORY_C = 3, EXP_LIMITBREAK_BORDER = 1000,
              EXP_ADD_KNACK_BORDER = 2000, LIMITBREAK_S = 1000, LIMITBREAK_M = 1001, LIMITBREAK_L = 1002,
              GLORY_SPIKE_A = 2002, GLORY_SPIKE_B = 2001, GLORY_SPIKE_C = 2000;

}    // namespace CSDEF::ITEM
