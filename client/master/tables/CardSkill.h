// Special skills, team skills and knacks.
#pragma once

#include "client/master/MasterBase.h"
#include "client/master/MasterList.h"
#include "client/workdata/enums/Card.h"
#include "client/workdata/enums/Knack.h"
#include "client/workdata/enums/Spskill.h"
#include "client/workdata/enums/Teamskill.h"

namespace Qm {

// Gives typed access to the rows behind special skills, knacks and team skills. A COLUMN line ties
// a column name to an accessor of a fixed type, and LIST or LIST_BY then calls a run of those
// accessors so that a caller can loop over numbered or keyed columns instead of naming them one by
// one. The structs hold data and no game rules. They point at one another by plain ids, as when
// MasterCardKnackProb and MasterCardTeamSkill carry a knack_id, so looking up the row behind an id
// is left to the caller.
struct MasterCardSpSkill : MasterBase {
    // The unlock, lv_up and lv_up_2 steps each have a list of material ids and a list of amounts
    // that run side by side: the second id of GetLvUpSpSkillMaterialIds goes with the second
    // amount of GetLvUpSpSkillMaterialNums. Keep both in the order 1, 2, 3, or a material gets
    // another one's amount. The _add columns are int while the bases are uint, and in C++ an
    // unsigned 3 plus a signed -5 wraps to a huge number, so go over to a signed type before
    // summing them.
    TABLE(MasterCardSpSkill)
    COLUMN(uint, "original_id", OriginalId)
    COLUMN_ENUM(CSDEF::SPSKILL::GROUP, "sp_skill_group", SpSkillGroup)
    COLUMN(uint, "sp_skill_cat", SpSkillCat)
    COLUMN_TEXT("sp_skill_name", SpSkillName)
    COLUMN_TEXT("sp_skill_desc", SpSkillDesc)
    COLUMN_ENUM(CSDEF::SPSKILL::RANK, "sp_skill_rank", SpSkillRank)
    COLUMN(uint, "sp_skill_effectiveness_offense", SpSkillEffectivenessOffense)
    COLUMN(uint, "sp_skill_effectiveness_technique", SpSkillEffectivenessTechnique)
    COLUMN(uint, "sp_skill_effectiveness_defense", SpSkillEffectivenessDefense)
    COLUMN(uint, "sp_skill_effectiveness_power", SpSkillEffectivenessPower)
    COLUMN(uint, "sp_skill_effectiveness_speed", SpSkillEffectivenessSpeed)
    COLUMN(uint, "sp_skill_cool_time_base", SpSkillCoolTimeBase)
    COLUMN(uint, "sp_skill_ep_base", SpSkillEpBase)
    COLUMN(uint, "sp_skill_activate_rate_base", SpSkillActivateRateBase)
    COLUMN(int, "sp_skill_effectiveness_add", SpSkillEffectivenessAdd)
    COLUMN(int, "sp_skill_cool_time_base_add", SpSkillCoolTimeBaseAdd)
    COLUMN(int, "sp_skill_ep_base_add", SpSkillEpBaseAdd)
    COLUMN(int, "sp_skill_activate_rate_base_add", SpSkillActivateRateBaseAdd)
    COLUMN(int, "sp_skill_effectiveness_add_2", SpSkillEffectivenessAdd2)
    COLUMN(int, "sp_skill_cool_time_base_add_2", SpSkillCoolTimeBaseAdd2)
    COLUMN(int, "sp_skill_ep_base_add_2", SpSkillEpBaseAdd2)
    COLUMN(int, "sp_skill_activate_rate_base_add_2", SpSkillActivateRateBaseAdd2)
    COLUMN(uint, "unlock_sp_skill_material_id_1", UnlockSpSkillMaterialId1)
    COLUMN(uint, "unlock_sp_skill_material_id_2", UnlockSpSkillMaterialId2)
    COLUMN(uint, "unlock_sp_skill_material_id_3", UnlockSpSkillMaterialId3)
    COLUMN(uint, "unlock_sp_skill_material_num_1", UnlockSpSkillMaterialNum1)
    COLUMN(uint, "unlock_sp_skill_material_num_2", UnlockSpSkillMaterialNum2)
    COLUMN(uint, "unlock_sp_skill_material_num_3", UnlockSpSkillMaterialNum3)
    COLUMN(uint, "unlock_sp_skill_money", UnlockSpSkillMoney)
    COLUMN(uint, "lv_up_sp_skill_material_id_1", LvUpSpSkillMaterialId1)
    COLUMN(uint, "lv_up_sp_skill_material_id_2", LvUpSpSkillMaterialId2)
    COLUMN(uint, "lv_up_sp_skill_material_id_3", LvUpSpSkillMaterialId3)
    COLUMN(uint, "lv_up_sp_skill_material_num_1", LvUpSpSkillMaterialNum1)
    COLUMN(uint, "lv_up_sp_skill_material_num_2", LvUpSpSkillMaterialNum2)
    COLUMN(uint, "lv_up_sp_skill_material_num_3", LvUpSpSkillMaterialNum3)
    COLUMN(uint, "lv_up_sp_skill_money", LvUpSpSkillMoney)
    COLUMN(uint, "lv_up_2_sp_skill_material_id_1", LvUp2SpSkillMaterialId1)
    COLUMN(uint, "lv_up_2_sp_skill_material_id_2", LvUp2SpSkillMaterialId2)
    COLUMN(uint, "lv_up_2_sp_skill_material_id_3", LvUp2SpSkillMaterialId3)
    COLUMN(uint, "lv_up_2_sp_skill_material_num_1", LvUp2SpSkillMaterialNum1)
    COLUMN(uint, "lv_up_2_sp_skill_material_num_2", LvUp2SpSkillMaterialNum2)
    COLUMN(uint, "lv_up_2_sp_skill_material_num_3", LvUp2SpSkillMaterialNum3)
    COLUMN(uint, "lv_up_2_sp_skill_money", LvUp2SpSkillMoney)

    LIST(uint, GetUnlockSpSkillMaterialIds, UnlockSpSkillMaterialId1(), UnlockSpSkillMaterialId2(),
         UnlockSpSkillMaterialId3())
    LIST(uint, GetUnlockSpSkillMaterialNums, UnlockSpSkillMaterialNum1(), UnlockSpSkillMaterialNum2(),
         UnlockSpSkillMaterialNum3())
    LIST(uint, GetLvUpSpSkillMaterialIds, LvUpSpSkillMaterialId1(), LvUpSpSkillMaterialId2(),
         LvUpSpSkillMaterialId3())
    LIST(uint, GetLvUpSpSkillMaterialNums, LvUpSpSkillMaterialNum1(), LvUpSpSkillMaterialNum2(),
         LvUpSpSkillMaterialNum3())
    LIST(uint, GetLvUp2SpSkillMaterialIds, LvUp2SpSkillMaterialId1(), LvUp2SpSkillMaterialId2(),
         LvUp2SpSkillMaterialId3())
    LIST(uint, GetLvUp2SpSkillMaterialNums, LvUp2SpSkillMaterialNum1(), LvUp2SpSkillMaterialNum2(),
         LvUp2SpSkillMaterialNum3())
};

// A knack row joins conditions to effects. The on_match_cond and before_match_cond columns hold
// the conditions, the special skill group and rank use the same enums as MasterCardSpSkill, and
// five target slots describe what is affected. A slot is spread over several columns, so it has to
// be put together again by taking the same place from each of the lists at the end.
struct MasterCardKnack : MasterBase {
    // In a name like target_param_3_cat_1 the first number is the slot and the last one is the
    // category level. Slot 3 is thus the third element of GetTargetParamCat1s,
    // GetTargetParamCat2s, GetTargetParamValueCats and GetTargetParamValues alike. The last of
    // these gathers the value_1 columns; value_2 and value_3 are read through their own accessors,
    // such as TargetParam3Value2. Values are int and may be negative, and cat_2 is a bare uint
    // where cat_1 is an enum.
    TABLE(MasterCardKnack)
    COLUMN(uint, "card_knack_rank", CardKnackRank)
    COLUMN(uint, "card_knack_icon", CardKnackIcon)
    COLUMN_TEXT("card_knack_name", CardKnackName)
    COLUMN(uint, "order_priority", OrderPriority)
    COLUMN_ENUM(CSDEF::SPSKILL::GROUP, "sp_skill_group", SpSkillGroup)
    COLUMN_ENUM(CSDEF::SPSKILL::RANK, "sp_skill_rank", SpSkillRank)
    COLUMN(uint, "on_match_cond_match_time", OnMatchCondMatchTime)
    COLUMN(uint, "on_match_cond_score_diff", OnMatchCondScoreDiff)
    COLUMN(uint, "on_match_cond_sub", OnMatchCondSub)
    COLUMN_ENUM(CSDEF::KNACK::TOTAL_PARAM, "before_match_cond_total_param", BeforeMatchCondTotalParam)
    COLUMN_ENUM(CSDEF::KNACK::SIDE, "before_match_cond_home_away", BeforeMatchCondHomeAway)
    COLUMN_ENUM(CSDEF::KNACK::TARGET_PARAM_CAT_1, "target_param_1_cat_1", TargetParam1Cat1)
    COLUMN_ENUM(CSDEF::KNACK::TARGET_PARAM_CAT_1, "target_param_2_cat_1", TargetParam2Cat1)
    COLUMN_ENUM(CSDEF::KNACK::TARGET_PARAM_CAT_1, "target_param_3_cat_1", TargetParam3Cat1)
    COLUMN_ENUM(CSDEF::KNACK::TARGET_PARAM_CAT_1, "target_param_4_cat_1", TargetParam4Cat1)
    COLUMN_ENUM(CSDEF::KNACK::TARGET_PARAM_CAT_1, "target_param_5_cat_1", TargetParam5Cat1)
    COLUMN(uint, "target_param_1_cat_2", TargetParam1Cat2)
    COLUMN(uint, "target_param_2_cat_2", TargetParam2Cat2)
    COLUMN(uint, "target_param_3_cat_2", TargetParam3Cat2)
    COLUMN(uint, "target_param_4_cat_2", TargetParam4Cat2)
    COLUMN(uint, "target_param_5_cat_2", TargetParam5Cat2)
    COLUMN_ENUM(CSDEF::KNACK::TARGET_PARAM_VALUE_CAT, "target_param_1_value_cat", TargetParam1ValueCat)
    COLUMN_ENUM(CSDEF::KNACK::TARGET_PARAM_VALUE_CAT, "target_param_2_value_cat", TargetParam2ValueCat)
    COLUMN_ENUM(CSDEF::KNACK::TARGET_PARAM_VALUE_CAT, "target_param_3_value_cat", TargetParam3ValueCat)
    COLUMN_ENUM(CSDEF::KNACK::TARGET_PARAM_VALUE_CAT, "target_param_4_value_cat", TargetParam4ValueCat)
    COLUMN_ENUM(CSDEF::KNACK::TARGET_PARAM_VALUE_CAT, "target_param_5_value_cat", TargetParam5ValueCat)
    COLUMN(int, "target_param_1_value_1", TargetParam1Value1)
    COLUMN(int, "target_param_2_value_1", TargetParam2Value1)
    COLUMN(int, "target_param_3_value_1", TargetParam3Value1)
    COLUMN(int, "target_param_4_value_1", TargetParam4Value1)
    COLUMN(int, "target_param_5_value_1", TargetParam5Value1)
    COLUMN(int, "target_param_1_value_2", TargetParam1Value2)
    COLUMN(int, "target_param_2_value_2", TargetParam2Value2)
    COLUMN(int, "target_param_3_value_2", TargetParam3Value2)
    COLUMN(int, "target_param_4_value_2", TargetParam4Value2)
    COLUMN(int, "target_param_5_value_2", TargetParam5Value2)
    COLUMN(int, "target_param_1_value_3", TargetParam1Value3)
    COLUMN(int, "target_param_2_value_3", TargetParam2Value3)
    COLUMN(int, "target_param_3_value_3", TargetParam3Value3)
    COLUMN(int, "target_param_4_value_3", TargetParam4Value3)
    COLUMN(int, "target_param_5_value_3", TargetParam5Value3)
    COLUMN_TEXT("desc", Desc)

    LIST(CSDEF::KNACK::TARGET_PARAM_CAT_1, GetTargetParamCat1s, TargetParam1Cat1(), TargetParam2Cat1(),
         TargetParam3Cat1(), TargetParam4Cat1(), TargetParam5Cat1())
    LIST(uint, GetTargetParamCat2s, TargetParam1Cat2(), TargetParam2Cat2(), TargetParam3Cat2(), TargetParam4Cat2(),
         TargetParam5Cat2())
    LIST(CSDEF::KNACK::TARGET_PARAM_VALUE_CAT, GetTargetParamValueCats, TargetParam1ValueCat(),
         TargetParam2ValueCat(), TargetParam3ValueCat(), TargetParam4ValueCat(), TargetParam5ValueCat())
    LIST(int, GetTargetParamValues, TargetParam1Value1(), TargetParam2Value1(), TargetParam3Value1(),
         TargetParam4Value1(), TargetParam5Value1())
};

// Ties one knack to a probability group, with a separate figure for each card rarity. Several rows
// can share a knack_prob_group_id, so a group is the set of rows with that value and not a single
// row.
struct MasterCardKnackProb : MasterBase {
    // A place in GetProbs is not a rarity. Rarities 1 to 5 sit at places 0 to 4, but then the
    // numbers jump: rarity 100 is at place 5 and rarity 102 at place 7. Using rarity minus 1 as
    // the index works up to 5 and runs far past the end for 100. A new rarity column has to be
    // added to the list as well, and at the end if the present places are to hold.
    TABLE(MasterCardKnackProb)
    COLUMN(uint, "knack_prob_group_id", KnackProbGroupId)
    COLUMN(uint, "knack_id", KnackId)
    COLUMN(uint, "rarity_1_prob", Rarity1Prob)
    COLUMN(uint, "rarity_2_prob", Rarity2Prob)
    COLUMN(uint, "rarity_3_prob", Rarity3Prob)
    COLUMN(uint, "rarity_4_prob", Rarity4Prob)
    COLUMN(uint, "rarity_5_prob", Rarity5Prob)
    COLUMN(uint, "rarity_100_prob", Rarity100Prob)
    COLUMN(uint, "rarity_101_prob", Rarity101Prob)
    COLUMN(uint, "rarity_102_prob", Rarity102Prob)

    LIST(uint, GetProbs, Rarity1Prob(), Rarity2Prob(), Rarity3Prob(), Rarity4Prob(), Rarity5Prob(), Rarity100Prob(),
         Rarity101Prob(), Rarity102Prob())
};

// Holds the probabilities that belong to a knack rank. The three light figures are meant to be
// walked together, while chance_prob stands apart from them.
struct MasterCardKnackRank : MasterBase {
    // GetLightProbs runs S, M, L, so the place in the list tells the size. Since chance_prob is
    // left out, a sum over the list covers the lights alone. Nothing here makes the three add up
    // to a fixed total.
    TABLE(MasterCardKnackRank)
    COLUMN(uint, "light_s_prob", LightSProb)
    COLUMN(uint, "light_m_prob", LightMProb)
    COLUMN(uint, "light_l_prob", LightLProb)
    COLUMN(uint, "chance_prob", ChanceProb)

    LIST(uint, GetLightProbs, LightSProb(), LightMProb(), LightLProb())
};

// One level of a team skill: rows with the same team_skill_group_id are told apart by
// team_skill_level. The row says which cards are meant, by a filter group and a flag for each
// role, and what they get, by six parameter rates and a knack.
struct MasterCardTeamSkill : MasterBase {
    // The level is int but the group id is uint, so mind the sign when comparing or storing the
    // two. The rates are uint as well and cannot express a reduction.
    TABLE(MasterCardTeamSkill)
    COLUMN_ENUM(CSDEF::TEAMSKILL::RANK, "rank", Rank)
    COLUMN(uint, "team_skill_group_id", TeamSkillGroupId)
    COLUMN(int, "team_skill_level", TeamSkillLevel)
    COLUMN_TEXT("team_skill_name", TeamSkillName)
    COLUMN(uint, "card_filter_group_id", CardFilterGroupId)
    COLUMN(bool, "role_gk", RoleGk)
    COLUMN(bool, "role_cb", RoleCb)
    COLUMN(bool, "role_rsb", RoleRsb)
    COLUMN(bool, "role_lsb", RoleLsb)
    COLUMN(bool, "role_dmf", RoleDmf)
    COLUMN(bool, "role_rmf", RoleRmf)
    COLUMN(bool, "role_lmf", RoleLmf)
    COLUMN(bool, "role_cmf", RoleCmf)
    COLUMN(bool, "role_omf", RoleOmf)
    COLUMN(bool, "role_rwg", RoleRwg)
    COLUMN(bool, "role_lwg", RoleLwg)
    COLUMN(bool, "role_st", RoleSt)
    COLUMN(bool, "role_cf", RoleCf)
    COLUMN(uint, "param_off_add_rate", ParamOffAddRate)
    COLUMN(uint, "param_def_add_rate", ParamDefAddRate)
    COLUMN(uint, "param_tec_add_rate", ParamTecAddRate)
    COLUMN(uint, "param_pow_add_rate", ParamPowAddRate)
    COLUMN(uint, "param_sta_add_rate", ParamStaAddRate)
    COLUMN(uint, "param_spe_add_rate", ParamSpeAddRate)
    COLUMN(uint, "knack_id", KnackId)
    COLUMN_TEXT("desc", Desc)

    using PARAM = CSDEF::CARD::PARAM;
    using ROLE = CSDEF::CARD::ROLE;
    // Each value travels with its enum key, so looking up ROLE::CB does not depend on where the
    // pair stands. The flags must still be paired with the right key by hand, as all of them are
    // bool and the compiler would accept a swap. The preprocessor splits arguments at commas
    // inside braces, so LIST_BY has to take the pairs as variadic arguments and put them back
    // together.
    LIST_BY(ROLE, bool, GetRoles, {ROLE::GK, RoleGk()}, {ROLE::CB, RoleCb()}, {ROLE::RSB, RoleRsb()},
            {ROLE::LSB, RoleLsb()}, {ROLE::DMF, RoleDmf()}, {ROLE::RMF, RoleRmf()}, {ROLE::LMF, RoleLmf()},
            {ROLE::CMF, RoleCmf()}, {ROLE::OMF, RoleOmf()}, {ROLE::RWG, RoleRwg()}, {ROLE::LWG, RoleLwg()},
            {ROLE::ST, RoleSt()}, {ROLE::CF, RoleCf()})
    LIST_BY(PARAM, uint, GetParams, {PARAM::OFFENSE, ParamOffAddRate()},
            {PARAM::DEFENSE, ParamDefAddRate()}, {PARAM::TECHNIQUE, ParamTecAddRate()},
            {PARAM::POWER, ParamPowAddRate()}, {PARAM::STAMINA, ParamStaAddRate()}, {PARAM::SPEED, ParamSpeAddRate()})
};

}    // namespace Qm
