// What follows from the row of a card.
#pragma once

#include "client/Client.h"
#include "engine/data/Geometry.h"

#include <optional>
#include <vector>

namespace Qm { struct MasterCard; struct MasterCardSpSkill; struct MasterCardTeamSkill; }

namespace ExMasterCard {

using Qm::MasterCard;

constexpr int SP_SKILLS = 3;
std::uint32_t GetSpSkillId(const MasterCard& card, int spIndex);    // 0 if it has none there
std::optional<Qm::MasterCardSpSkill> GetSpSkill(const MasterCard& card, int spIndex);

bool HasTeamSkill(const MasterCard& card);
std::optional<Qm::MasterCardTeamSkill> GetTeamSkill(const MasterCard& card, std::uint32_t level);

bool IsCurrentClub(const MasterCard& card, std::uint32_t clubId);
std::optional<std::vector<std::uint32_t>> GetClubHistoryList(const MasterCard& card);    // none if it isn't known
bool IsPastClub(const MasterCard& card, std::uint32_t clubId);
Color GetEffectClbColor(const MasterCard& card, std::uint32_t clubId);    // of its link to a deck's club; invisible without one

std::uint32_t GetTotalParamMax(const MasterCard& card);
std::uint32_t GetTotalParamLbMax(const MasterCard& card);

}    // namespace ExMasterCard
