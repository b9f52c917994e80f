/*
 * Turns rows of the skill and knack tables into the records that the match AI reads. Both
 * functions keep no state and need the master data to be loaded. They differ in what they do with
 * an unknown id: SkillOf answers with a default record, while KnackOf looks the row up at once, so
 * its caller has to check the id first.
 */
#include "client/match/engine/DravoTables.h"

#include "client/master/MasterData.h"
#include "client/master/tables/CardSkill.h"

namespace DravoInterface {

using Qm::MasterData;

SpSkill SkillOf(std::uint32_t id, CSDEF::SPSKILL::LV level) {
    SpSkill skill;
    if (level == CSDEF::SPSKILL::LV::LOCKED || !MasterData::CardSpSkill.Exists(id)) return skill;
    const auto row = MasterData::CardSpSkill[id];
    // Filled by position, so the order here must follow the order of the fields in SpSkill.
    skill = {std::int32_t(id), std::int32_t(row.OriginalId()), row.SpSkillGroup(), CSDEF::SPSKILL::CATEGORY(row.SpSkillCat()),
             row.SpSkillRank(), std::int16_t(row.SpSkillEffectivenessOffense()), std::int16_t(row.SpSkillEffectivenessTechnique()),
             std::int16_t(row.SpSkillEffectivenessDefense()), std::int16_t(row.SpSkillEffectivenessPower()),
             std::int16_t(row.SpSkillEffectivenessSpeed()), std::uint8_t(level), std::uint8_t(row.SpSkillActivateRateBase()),
             std::uint16_t(row.SpSkillCoolTimeBase()), std::uint16_t(row.SpSkillEpBase())};
    if (level == CSDEF::SPSKILL::LV::UNLOCKED) return skill;

    // What would bring a value to 0 or below is left out.
    const auto raise = [&]<class T>(T& value, int add) { if (const int sum = value + add; sum > 0) value = T(sum); };
    // The second set of additions replaces the first and is not put on top of it: with a base of
    // 10 and additions of 2 and 5, the result is 12 or 15, not 17.
    const bool isFirst = level == CSDEF::SPSKILL::LV::UNLOCKED_ENHANCED;
    const int add = isFirst ? row.SpSkillEffectivenessAdd() : row.SpSkillEffectivenessAdd2();
    for (auto* value : {&skill.nEffectivenessOfe, &skill.nEffectivenessTec, &skill.nEffectivenessDef, &skill.nEffectivenessPow,
                        &skill.nEffectivenessSpd}) raise(*value, add);
    raise(skill.uRatio, isFirst ? row.SpSkillActivateRateBaseAdd() : row.SpSkillActivateRateBaseAdd2());
    // A negative addition shortens the time: 30 with -10 gives 20, but with -30 it stays 30, since
    // a sum of 0 is not taken. There is no upper bound, so the tables must keep sums within the
    // field's type.
    raise(skill.uRecoverySec, isFirst ? row.SpSkillCoolTimeBaseAdd() : row.SpSkillCoolTimeBaseAdd2());
    raise(skill.uEP, isFirst ? row.SpSkillEpBaseAdd() : row.SpSkillEpBaseAdd2());
    return skill;
}

Knack KnackOf(std::uint32_t id, bool isEnabled, const std::vector<std::int32_t>& values) {
    const auto row = MasterData::CardKnack[id];
    Knack knack;
    knack.nID = std::int32_t(id);
    knack.uCardKnackRank = row.CardKnackRank();
    knack.eSpSkillGroup = row.SpSkillGroup();
    knack.eSpSkillRank = row.SpSkillRank();
    knack.uOnMatchCondMatchTime = row.OnMatchCondMatchTime();
    knack.eOnMatchCondScoreDiff = CSDEF::KNACK::SCORE_DIFF(row.OnMatchCondScoreDiff());
    knack.eOnMatchCondSub = CSDEF::KNACK::SUB(row.OnMatchCondSub());
    knack.bBeforeMatchEnable = isEnabled;
    const auto cat1 = row.GetTargetParamCat1s();
    const auto cat2 = row.GetTargetParamCat2s();
    const auto valuecat = row.GetTargetParamValueCats();
    // The categories come from the row, the values from the caller. Fewer values than places make
    // at() throw.
    for (std::size_t i = 0; i < knack.aTargetParam.size(); i++) knack.aTargetParam[i] = {cat1[i], cat2[i], valuecat[i], values.at(i)};
    return knack;
}

}    // namespace DravoInterface
