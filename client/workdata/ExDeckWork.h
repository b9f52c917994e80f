// What follows from a card, from a deck and from a team that takes the field.
#pragma once

#include "client/Client.h"
#include "engine/data/Enum.h"

namespace Qm { struct MasterCard; struct MasterCardTeamSkill; }
namespace Qm::WorkData::Common { struct CardWork; struct DeckWork; }
namespace Qm::WorkData::User { struct UserWork; }
namespace Qm::WorkData::Result::StartMatch { struct MatchTeamWork; }

namespace Constants::Card {

// Where a card stands: in no deck, among the first eleven, or behind them.
ENUM(CATEGORY, RESERVE, MAIN, SUB)

}    // namespace Constants::Card

namespace ExCardWork {

using Qm::WorkData::Common::CardWork;

Qm::MasterCard GetMaster(const CardWork& work);
std::vector<std::uint32_t> getKnackIds(const CardWork& work);    // that it has, the bonus sense first
std::optional<Qm::MasterCardTeamSkill> GetTeamSkill(const CardWork& work);
bool hasClubLinkBonusKnack(const CardWork& work);

}    // namespace ExCardWork

namespace ExDeckWork {

using Qm::WorkData::Common::DeckWork;

Constants::Card::CATEGORY GetCardCategory(const DeckWork& deck, std::uint64_t userCardId);
std::uint32_t GetClubId(const DeckWork& deck, const Qm::WorkData::User::UserWork& user);    // that it plays for
std::uint32_t GetFormationId(const DeckWork& deck);
std::optional<std::vector<std::uint32_t>> GetTFormationMasteryLevels(const DeckWork& deck);

}    // namespace ExDeckWork

namespace ExMatchTeamWork {

using Qm::WorkData::Result::StartMatch::MatchTeamWork;

std::uint32_t GetFormationId(const MatchTeamWork& team);
std::optional<std::vector<std::uint32_t>> GetTFormationMasteryLevels(const MatchTeamWork& team);

}    // namespace ExMatchTeamWork
