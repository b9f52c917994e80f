#include "client/master/ExMasterCardSpSkill.h"

#include "client/master/tables/CardSkill.h"

using Constants::Menu::Card::LimitBreak::LIGHT_TYPE;

std::string ExMasterCardSpSkill::GetSpSkillName(const Qm::MasterCardSpSkill& skill, CSDEF::SPSKILL::LV level) {
    const auto number = std::uint32_t(level);
    return skill.SpSkillName() + (number >= 2 ? " ＋" + std::to_string(number - 1) : "");
}

// The lights share the numbers up to 1000 among them, in this order; what nobody has is small.
LIGHT_TYPE ExMasterCardKnackRank::GetLimitBreakLightType(const Qm::MasterCardKnackRank& rank, std::uint32_t probValue) {
    const auto drawn = std::min(probValue, 1000u);
    std::uint32_t end = 0;
    int light = 0;
    for (auto width : rank.GetLightProbs()) {
        ++light;
        if (drawn < (end += width)) return LIGHT_TYPE(light);
    }
    return LIGHT_TYPE::Small;
}
