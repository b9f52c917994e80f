// What each way to restore stamina takes from the player and what it brings. The dialogs show these numbers, and they are sent.
#pragma once

#include "client/store/Store.h"

#include <vector>

namespace NBDialogHealManager {

using Constants::Menu::Match::CostType;

std::vector<TYPE_HEAL_SELECT> GetDefaultTypeSelectList(CostType costType);

constexpr bool IsBpChoice(TYPE_HEAL_SELECT choice) { return choice >= TYPE_HEAL_SELECT::BP_PB; }

// The value is what the player wants to have, the other one what there is now.
std::vector<TYPE_HEAL_SELECT> GetHealSelectListEnable(const std::vector<TYPE_HEAL_SELECT>& choices, std::uint32_t costValue,
                                                      std::uint32_t paramValue);    // those that the player can afford
std::uint32_t GetHealItemConsumeNum(std::uint32_t costValue, std::uint32_t paramValue, TYPE_HEAL_SELECT choice);

std::uint32_t GetHealItemId(TYPE_HEAL_SELECT choice);      // none: premium balls
std::uint32_t GetHealItemNum(TYPE_HEAL_SELECT choice);     // how many the player owns of what is spent
std::uint32_t GetItemRecoveryValue(std::uint32_t itemId, std::uint32_t paramMax);
std::uint32_t GetHealValue(TYPE_HEAL_SELECT choice, std::uint32_t valueBefore);    // what it has brought, once the server has answered

struct HealChange { std::uint32_t useBefore = 0, useAfter = 0, recoverBefore = 0, recoverAfter = 0; };
HealChange GetHealChange(std::uint32_t costValue, std::uint32_t paramValue, TYPE_HEAL_SELECT choice);

}    // namespace NBDialogHealManager
