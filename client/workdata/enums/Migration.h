// Moving an account to another device.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::MIGRATION {

// Taking over an account.
ENUM(MIGRATION_RESULT_CAT, SUCCESS, INVALID_ACCOUNT, ORVANE_ID_MAINTENANCE, NUM_OVER, IS_BAN)

// Linking the account to a sign-in service.
ENUM(MIGRATION_SETTING_RESULT_CAT, SUCCESS, CONFIRM_OVERWRITE, ERROR, ORVANE_ID_MAINTENANCE, NUM_OVER, IS_BAN)

// The link to the maker's account.
ENUM(ORVANE_ID_STATE, NOT_AUTHED, AUTHED, MAINTENANCE)

}    // namespace CSDEF::MIGRATION
