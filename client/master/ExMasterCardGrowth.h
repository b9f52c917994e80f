// What the rarity and the series of a card mean for its growth.
#pragma once

#include "client/Client.h"

#include <vector>

namespace Qm { struct MasterCard; struct MasterCardLevel; struct MasterCardRarity; }

namespace ExMasterCardRarity {

// A series without a row of its own has that of its rarity.
Qm::MasterCardRarity Get(std::uint32_t rarity, std::uint32_t series);

}    // namespace ExMasterCardRarity

namespace ExMasterCardLevel {

std::vector<Qm::MasterCardLevel> Gets(std::uint32_t rarity, std::uint32_t series);

}    // namespace ExMasterCardLevel

namespace ExMasterCardLimitBreakCost {

using Qm::MasterCard;

// In coins. The count is the one that the card will have.
std::uint32_t GetCost(std::uint32_t baseRarity, std::uint32_t trainerRarity, std::uint32_t lbCnt);
std::uint32_t GetCostForGlory(std::uint32_t baseRarity, std::uint32_t trainerRarity);

// What a trainer of the same player adds to the gauge, with the limit breaks that it passes on; glory cards and items add
// nothing.
std::uint32_t GetLbGaugeForMatchName(const MasterCard& trainer, std::uint32_t lbCnt);
std::uint32_t GetLbGaugeMax(const MasterCard& base);

}    // namespace ExMasterCardLimitBreakCost
