// Recoveries and extensions for sale.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::STORE {

ENUM(RECOVERY_RESULT, SUCCESS, UNUSED, EXCESS)

// Premium currency for one recovery or extension, and the cards that an extension adds.
constexpr int BP_RECOVERY_CONSUME_PB = 1, GP_RECOVERY_CONSUME_PB = 5, CARD_BOX_EXT_CONSUME_PB = 5,
              CARD_BOX_EXT_CARD_NUM = 5;

}    // namespace CSDEF::STORE
