// The senses on the roulettes of a limit break. The server has decided already which one they end on.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Spskill.h"

namespace DecoySenses {

constexpr std::size_t SELECT_KNACK_NUM = 12;
using Senses = std::vector<std::uint32_t>;

// From what the card could have got with material of that rarity; items count as 6 to 8.
Senses CreateProductKnackIds(std::uint32_t probGroupId, std::uint32_t rarity, std::uint32_t newKnackId);
Senses TruncateProductKnackIds(std::uint32_t newKnackId, const Senses& source, CSDEF::SPSKILL::RANK rank);    // without those up to that rank

std::vector<Senses> Roulettes(std::uint32_t probGroupId, std::uint32_t rarity, std::uint32_t newKnackId);     // one to three

}    // namespace DecoySenses
