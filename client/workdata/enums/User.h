// The user: relations to others, and the most of what one can hold.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::USER {

// Whether the user supports another user, is supported, or both.
ENUM(SUPPORTER_STATE, NONE, SUPPORT, SUPPORTER, BOTH)

constexpr int PB_PURCHASE_MAX = 9999, PB_MAX = 99999, MONEY_MAX = 99999999, RARE_PT_MAX = 99999999,
              STORE_COIN_MAX = 99999999, USE_ITEM_MAX = 99999, ENHANCE_ITEM_MAX = 99999, OTHER_ITEM_MAX = 99999,
              SCARF_MAX = 99, RISING_BALL_MAX = 9999, UNIVERSAL_GLORY_MAX = 999, G_MEDAL_MAX = 999, YELL_ITEM_MAX = 999,
              CARD_BOX_MAX = 400, BP_MAX = 5;

// Minutes for one point.
constexpr int BP_RECOVERY_INTERVAL = 30, GP_RECOVERY_INTERVAL = 5;

}    // namespace CSDEF::USER
