// Who has too little stamina for a match hears of it. The ways to restore it are not there yet, only the one to the store.
#pragma once

#include "client/Client.h"
#include "client/store/Store.h"

namespace NBDialogHealManager {

Answer<bool> ShowHealDialog(Constants::Menu::Match::CostType costType, std::uint32_t costValue, bool isTournament);    // there is enough now

}    // namespace NBDialogHealManager
