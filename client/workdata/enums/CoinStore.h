// Coin stores, one for each mode and one for trading.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::COIN_STORE {

ENUM(STORE_ID, NONE = 0, LEAGUE = 1, FRIEND = 2, EM = 3, TM = 5, VS = 6, CAMP = 7, LEGION = 8, TRADE = 9)

}    // namespace CSDEF::COIN_STORE
