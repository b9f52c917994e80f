/*
 * Finds team skill rows and turns them into text for display. Cards ask by group and level;
 * formation masteries pick a group from their own list and go through the same search.
 */
#include "client/master/ExMasterCardTeamSkill.h"

#include "client/master/MasterData.h"
#include "client/master/tables/CardSkill.h"
#include "client/master/tables/Formation.h"
#include "engine/text/Format.h"

using Qm::MasterData;

std::optional<Qm::MasterCardTeamSkill> ExMasterCardTeamSkill::GetTeamSkill(std::uint32_t teamSkillGroupId, std::uint32_t level) {
    // Group 0 stands for no skill, so it is not logged as a failure.
    if (!teamSkillGroupId) return std::nullopt;
    // A scan over the table, since callers know group and level, not the row's id. The first match
    // wins.
    for (auto skill : MasterData::CardTeamSkill)
        if (skill.TeamSkillGroupId() == teamSkillGroupId && std::cmp_equal(skill.TeamSkillLevel(), level)) return skill;
    Log(Format("Team skill not found. ({0},{1})", teamSkillGroupId, level));
    return std::nullopt;
}

std::string ExMasterCardTeamSkill::GetTeamSkillName(const MasterCardTeamSkill& skill) {
    const int level = skill.TeamSkillLevel();
    // Level 0 shows the bare name, level 2 adds " ＋2".
    return skill.TeamSkillName() + (level >= 1 ? " ＋" + std::to_string(level) : "");
}

std::string ExMasterCardTeamSkill::GetTeamSkillDesc(const MasterCardTeamSkill& skill) {
    std::vector<FormatValue> rates;
    // Rates are in tenths: 25 is shown as 2.5. Zero rates are left out, so later ones move up a
    // placeholder.
    for (auto& [param, rate] : skill.GetParams()) if (rate) rates.push_back(float(rate) / 10);
    return rates.empty() ? skill.Desc() : FormatAll(skill.Desc(), rates.data(), rates.size());
}

std::optional<Qm::MasterCardTeamSkill> ExMasterTFormationMastery::GetTeamSkill(const Qm::MasterTFormationMastery& mastery, int level) {
    const auto& skills = mastery.GetTeamSkillIds();
    // Level 1 takes the first id. The rows sought are those of level 0, whose names get no plus.
    if (level < 1 || level > std::ssize(skills)) return std::nullopt;
    return ExMasterCardTeamSkill::GetTeamSkill(skills[std::size_t(level - 1)], 0);
}
