// Where players restore their stamina on the spot: they choose a way that they can afford, see what it changes, and the server does it.
//
//     if (!co_await NBDialogHealManager::ShowHealDialog(costType, costValue, isTournament)) co_return;    // no match
#pragma once

#include "client/Client.h"
#include "client/store/recovery/HealRules.h"

namespace NBDialogHealManager {

struct HealOptions {
    CostType costType{};
    std::vector<TYPE_HEAL_SELECT> listTypeDisp;    // the ways, in the order in which they are shown
    std::uint32_t costValueMin = 0;                // what is needed
    std::uint32_t costValueMax = 0;                // who has this much isn't asked
    bool isTournament = false;
    bool isEnough = false;                         // nothing has to be paid: the player only wants more
    bool isCheckEnableCount = true;                // who can't afford any way hears so at once
    bool isActiveToStore = true;                   // with a button to the store
    bool isDispResult = false;                     // ends with what it has brought
};

// Whether there is enough now. Who leaves for the store has not.
Answer<bool> ShowHealDialog(HealOptions options);
Answer<bool> ShowHealDialog(CostType costType, std::uint32_t costValue, bool isTournament);    // for a match

bool IsActive();

}    // namespace NBDialogHealManager
