// Special skills, and the light that announces a new knack.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Spskill.h"

namespace Qm { struct MasterCardKnackRank; struct MasterCardSpSkill; }

namespace ExMasterCardSpSkill {

std::string GetSpSkillName(const Qm::MasterCardSpSkill& skill, CSDEF::SPSKILL::LV level);    // "...＋1" from the second level on

}    // namespace ExMasterCardSpSkill

namespace Constants::Menu::Card::LimitBreak {

ENUM(LIGHT_TYPE, Small = 1, Middle, Large)

}    // namespace Constants::Menu::Card::LimitBreak

namespace ExMasterCardKnackRank {

Constants::Menu::Card::LimitBreak::LIGHT_TYPE GetLimitBreakLightType(const Qm::MasterCardKnackRank& rank, std::uint32_t probValue);

}    // namespace ExMasterCardKnackRank
