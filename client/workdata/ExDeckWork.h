// What follows from a deck, and from a team that takes the field.
#pragma once

#include "client/Client.h"
#include "engine/data/Enum.h"

namespace Qm::WorkData::Common { struct DeckWork; }
namespace Qm::WorkData::Result::StartMatch { struct MatchTeamWork; }

namespace Constants::Card {

// Where a card stands: in no deck, among the first eleven, or behind them.
ENUM(CATEGORY, RESERVE, MAIN, SUB)

}    // namespace Constants::Card

namespace ExDeckWork {

using Qm::WorkData::Common::DeckWork;

Constants::Card::CATEGORY GetCardCategory(const DeckWork& deck, std::uint64_t userCardId);
std::uint32_t GetFormationId(const DeckWork& deck);
std::optional<std::vector<std::uint32_t>> GetTFormationMasteryLevels(const DeckWork& deck);

}    // namespace ExDeckWork

namespace ExMatchTeamWork {

using Qm::WorkData::Result::StartMatch::MatchTeamWork;

std::uint32_t GetFormationId(const MatchTeamWork& team);

}    // namespace ExMatchTeamWork
