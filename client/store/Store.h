// What other screens need of the stores.
#pragma once

#include "client/common/Constants.h"

namespace NBDialogHealManager {

// Ways to restore it: with premium balls, with items, or after a visit to the store.
ENUM(TYPE_HEAL_SELECT, CANCEL, STORE, GP_PB, GP_HEAL, GP_HEAL_HALF, BP_PB, BP_HEAL, BP_HEAL_MINI, BP_PB_FULL, BP_PB_1,
     BP_HEAL_MINI_1)

}    // namespace NBDialogHealManager
