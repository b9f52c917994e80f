// Campaigns.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::CAMPAIGN {

// The numbers have gaps, so they cannot serve as dense indices.
ENUM(CAT, NONE = 0, EPP_BONUS = 1, CONSUME_GP_BONUS = 3, REWARD = 6, DISCOUNT_MONEY = 8)

}    // namespace CSDEF::CAMPAIGN
