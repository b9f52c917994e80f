// Team skills, which cards and well-practised formations bring.
#pragma once

#include "client/Client.h"

#include <optional>
#include <string>

namespace Qm { struct MasterCardTeamSkill; struct MasterTFormationMastery; }

namespace ExMasterCardTeamSkill {

using Qm::MasterCardTeamSkill;

std::optional<MasterCardTeamSkill> GetTeamSkill(std::uint32_t teamSkillGroupId, std::uint32_t level);
std::string GetTeamSkillName(const MasterCardTeamSkill& skill);    // with its level
std::string GetTeamSkillDesc(const MasterCardTeamSkill& skill);    // with what it adds, in percent

}    // namespace ExMasterCardTeamSkill

namespace ExMasterTFormationMastery {

std::optional<Qm::MasterCardTeamSkill> GetTeamSkill(const Qm::MasterTFormationMastery& mastery, int level);    // from 1

}    // namespace ExMasterTFormationMastery
