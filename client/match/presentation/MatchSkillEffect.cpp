/*
 * Finds the look of a skill. EffectOf builds a key from the skill's kind and rank and looks it up
 * in the SkillEffectDB, giving none before the tables and match data exist.
 */
#include "client/match/presentation/MatchSkillEffect.h"

#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"
#include "engine/text/Format.h"

namespace match::skill {

namespace {

const bool KNOWN = AddStoreRecords<MatchSkillEffectConfig>();

// The ranges rely on the order of the enum's values; a category outside them all becomes "Other".
std::string_view kindOf(CSDEF::SPSKILL::CATEGORY category) {
    using enum CSDEF::SPSKILL::CATEGORY;
    if ((category >= SHOOT_MIDDLE && category <= PASS_ASSIST) || category == PK_MEISTER_TEC || category == PK_MEISTER_POW) return "Kick";
    if (category >= DRIBBLE_TEC && category <= DRIBBLE_TECSPD) return "Dribble";
    return category >= OFFENCE_DECOY_RUN && category <= DEFENSE_TACKLE ? "OtherRun" : "Other";
}

}    // namespace

std::shared_ptr<const MatchSkillEffectConfig> EffectOf(SkillID skill) {
    const auto& match = MatchCommon::Common();
    if (!match.SkillEffectDB || !match.Data) return nullptr;
    const auto data = match.Data->GetSkillData(skill);
    // A DRIBBLE_TEC skill gives "Skill-Dribble-", its rank's name, then "-0".
    return match.SkillEffectDB->Find<MatchSkillEffectConfig>(Format("Skill-{0}-{1}-0", kindOf(data.Category), NameOf(data.Rank)));
}

}    // namespace match::skill
