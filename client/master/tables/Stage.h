// Stages and schedules of the modes.
#pragma once

#include "client/master/MasterBase.h"
#include "client/master/MasterList.h"
#include "client/workdata/enums/Match.h"
#include "client/workdata/enums/RivalMatch.h"
#include "client/workdata/enums/SpLeague.h"
#include "client/workdata/enums/SpMatch.h"
#include "client/workdata/enums/Tm2.h"

namespace Qm {

// Exposes the stages, challenges, schedules and reward references of several match modes as rows
// of master data. The structs refer to each other by number only: a daily row carries the tm_id
// and tm_no that MasterTm also has, a Jw stage carries the challenge_group_id of its challenges,
// and an Sp match carries its group's id. A caller follows such a link by searching the other
// table. The modes look alike but differ in how they unlock stages, group challenges and store
// dates, so code for one may not fit another unchanged.
struct MasterTm : MasterBase {
    // WinningStreakCoinBonusRate is text, unlike the coin amounts, so it has to be parsed before
    // it can be used in a calculation.
    TABLE(MasterTm)
    COLUMN(uint, "tm_id", TmId)
    COLUMN(uint, "tm_no", TmNo)
    COLUMN_TEXT("tm_name", TmName)
    COLUMN(uint, "qualifiers_match_play_coins", QualifiersMatchPlayCoins)
    COLUMN(uint, "qualifiers_match_win_coins", QualifiersMatchWinCoins)
    COLUMN(uint, "extra_qualifiers_match_play_coins", ExtraQualifiersMatchPlayCoins)
    COLUMN(uint, "extra_qualifiers_match_win_coins", ExtraQualifiersMatchWinCoins)
    COLUMN(uint, "semi_finals_match_play_coins", SemiFinalsMatchPlayCoins)
    COLUMN(uint, "semi_finals_match_win_coins", SemiFinalsMatchWinCoins)
    COLUMN(uint, "futures_match_play_coins", FuturesMatchPlayCoins)
    COLUMN(uint, "futures_match_win_coins", FuturesMatchWinCoins)
    COLUMN(uint, "reach_finals_coins", ReachFinalsCoins)
    COLUMN(uint, "finals_match_play_coins", FinalsMatchPlayCoins)
    COLUMN(uint, "finals_match_win_coins", FinalsMatchWinCoins)
    COLUMN(text, "winning_streak_coin_bonus_rate", WinningStreakCoinBonusRate)
    COLUMN(uint, "daily_total_ep_hi_scores_reward_group_id", DailyTotalEpHiScoresRewardGroupId)
    COLUMN(uint, "semi_final_reach_reward_group_id", SemiFinalReachRewardGroupId)
    COLUMN(uint, "futures_ranking_reward_group_id", FuturesRankingRewardGroupId)
    COLUMN(uint, "finals_ranking_reward_group_id", FinalsRankingRewardGroupId)
    COLUMN(uint, "follower_reward_group_id", FollowerRewardGroupId)
    COLUMN(text, "home_bg_name", HomeBgName)
    COLUMN(text, "footer_match_icon_name", FooterMatchIconName)
};

// Eight start hours sit in columns numbered from 1, and GetPeriodStartHours gathers them in that
// order. An index into the list starts at 0, so index 0 is PeriodNo1StartHour and index 7 is
// PeriodNo8StartHour. The hours are int, not uint, so a negative value keeps its sign.
struct MasterTmDaily : MasterBase {
    TABLE(MasterTmDaily)
    COLUMN(uint, "tm_id", TmId)
    COLUMN(uint, "tm_no", TmNo)
    COLUMN(uint, "day", Day)
    COLUMN_ENUM(CSDEF::TM2::STAGEGROUP, "stage_group", StageGroup)
    COLUMN(uint, "qualifiers_border_rank", QualifiersBorderRank)
    COLUMN(uint, "finals_advance_border_rank", FinalsAdvanceBorderRank)
    COLUMN(int, "period_no_1_start_hour", PeriodNo1StartHour)
    COLUMN(int, "period_no_2_start_hour", PeriodNo2StartHour)
    COLUMN(int, "period_no_3_start_hour", PeriodNo3StartHour)
    COLUMN(int, "period_no_4_start_hour", PeriodNo4StartHour)
    COLUMN(int, "period_no_5_start_hour", PeriodNo5StartHour)
    COLUMN(int, "period_no_6_start_hour", PeriodNo6StartHour)
    COLUMN(int, "period_no_7_start_hour", PeriodNo7StartHour)
    COLUMN(int, "period_no_8_start_hour", PeriodNo8StartHour)

    LIST(int, GetPeriodStartHours, PeriodNo1StartHour(), PeriodNo2StartHour(), PeriodNo3StartHour(),
         PeriodNo4StartHour(), PeriodNo5StartHour(), PeriodNo6StartHour(), PeriodNo7StartHour(), PeriodNo8StartHour())
};

// Unlocking is described by a pair, UnlockJwWorldId and UnlockJwStageId, just as a stage has both
// a WorldId and a StageId. Comparing the stage number alone could match a stage of another world.
// ChallengeGroupId leads to MasterJwChallenge rows, which ChallengeNo tells apart.
struct MasterJwStage : MasterBase {
    TABLE(MasterJwStage)
    COLUMN(uint, "jw_event_id", JwEventId)
    COLUMN(uint, "world_id", WorldId)
    COLUMN_TEXT("world_name", WorldName)
    COLUMN(uint, "stage_id", StageId)
    COLUMN_TEXT("stage_name", StageName)
    COLUMN(uint, "consume_gp", ConsumeGp)
    COLUMN(uint, "npc_id", NpcId)
    COLUMN(uint, "unlock_jw_world_id", UnlockJwWorldId)
    COLUMN(uint, "unlock_jw_stage_id", UnlockJwStageId)
    COLUMN(uint, "base_user_exp", BaseUserExp)
    COLUMN(uint, "base_card_exp", BaseCardExp)
    COLUMN(uint, "match_setting_id", MatchSettingId)
    COLUMN(uint, "ep_reward_group_id", EpRewardGroupId)
    COLUMN(uint, "first_clear_reward_group_id", FirstClearRewardGroupId)
    COLUMN(uint, "challenge_group_id", ChallengeGroupId)
    COLUMN(uint, "challenge_comp_reward_group_id", ChallengeCompRewardGroupId)
};

// The norma values are plain numbers, so read JwChallengeCat along with them. No list gathers the
// five, and a loop over them has to name each accessor.
struct MasterJwChallenge : MasterBase {
    TABLE(MasterJwChallenge)
    COLUMN(uint, "challenge_group_id", ChallengeGroupId)
    COLUMN(uint, "challenge_no", ChallengeNo)
    COLUMN_ENUM(CSDEF::MATCH::CHALLENGE_CAT, "jw_challenge_cat", JwChallengeCat)
    COLUMN(bool, "is_faster", IsFaster)
    COLUMN_TEXT("name", Name)
    COLUMN(uint, "norma_value_1", NormaValue1)
    COLUMN(uint, "norma_value_2", NormaValue2)
    COLUMN(uint, "norma_value_3", NormaValue3)
    COLUMN(uint, "norma_value_4", NormaValue4)
    COLUMN(uint, "norma_value_5", NormaValue5)
};

// Challenges are referred to by five ChallengeProbId columns rather than by one group id as in
// MasterJwStage. No list gathers them, so a caller has to visit each by name.
struct MasterRivalMatchStage : MasterBase {
    TABLE(MasterRivalMatchStage)
    COLUMN(uint, "rm_event_id", RmEventId)
    COLUMN(uint, "level", Level)
    COLUMN(bool, "is_bonus", IsBonus)
    COLUMN(uint, "consume_gp", ConsumeGp)
    COLUMN(uint, "npc_id", NpcId)
    COLUMN(uint, "base_user_exp", BaseUserExp)
    COLUMN(uint, "base_card_exp", BaseCardExp)
    COLUMN(uint, "match_setting_id", MatchSettingId)
    COLUMN(uint, "ep_reward_group_id", EpRewardGroupId)
    COLUMN(uint, "challenge_prob_id_1", ChallengeProbId1)
    COLUMN(uint, "challenge_prob_id_2", ChallengeProbId2)
    COLUMN(uint, "challenge_prob_id_3", ChallengeProbId3)
    COLUMN(uint, "challenge_prob_id_4", ChallengeProbId4)
    COLUMN(uint, "challenge_prob_id_5", ChallengeProbId5)
};

// There's no group id here: Level, Mode and ChallengeNo are what place a row. Reading a row
// doesn't check ValidStartDate and ValidEndDate, so a caller has to compare them with the time
// itself.
struct MasterRivalMatchChallenge : MasterBase {
    TABLE(MasterRivalMatchChallenge)
    COLUMN(uint, "level", Level)
    COLUMN_ENUM(CSDEF::RIVAL_MATCH::MODE, "mode", Mode)
    COLUMN(uint, "challenge_no", ChallengeNo)
    COLUMN_ENUM(CSDEF::MATCH::CHALLENGE_CAT, "challenge_cat", ChallengeCat)
    COLUMN(bool, "is_faster", IsFaster)
    COLUMN_TEXT("name", Name)
    COLUMN(date, "valid_start_date", ValidStartDate)
    COLUMN(date, "valid_end_date", ValidEndDate)
    COLUMN(uint, "point", Point)
    COLUMN(uint, "norma_value_1", NormaValue1)
    COLUMN(uint, "norma_value_2", NormaValue2)
    COLUMN(uint, "norma_value_3", NormaValue3)
    COLUMN(uint, "norma_value_4", NormaValue4)
    COLUMN(uint, "norma_value_5", NormaValue5)
};

// One id, UnlockCmStageId, describes the unlocking, without the world that MasterJwStage adds.
// StageStartDt and StageEndDt belong to the single stage, so two stages can be open at different
// times.
struct MasterCmStage : MasterBase {
    TABLE(MasterCmStage)
    COLUMN_TEXT("stage_name", StageName)
    COLUMN(uint, "consume_gp", ConsumeGp)
    COLUMN(uint, "unlock_cm_stage_id", UnlockCmStageId)
    COLUMN(uint, "base_user_exp", BaseUserExp)
    COLUMN(uint, "base_card_exp", BaseCardExp)
    COLUMN(uint, "reward_id", RewardId)
    COLUMN(uint, "match_setting_id", MatchSettingId)
    COLUMN(date, "stage_start_dt", StageStartDt)
    COLUMN(date, "stage_end_dt", StageEndDt)
};

// It has three norma values against five in the Jw and rival match challenges, and no IsFaster, so
// code shared between the modes can't count on either.
struct MasterCmChallenge : MasterBase {
    TABLE(MasterCmChallenge)
    COLUMN(uint, "challenge_group_id", ChallengeGroupId)
    COLUMN(uint, "challenge_no", ChallengeNo)
    COLUMN_ENUM(CSDEF::MATCH::CHALLENGE_CAT, "cm_challenge_cat", CmChallengeCat)
    COLUMN(uint, "reward_id", RewardId)
    COLUMN_TEXT("name", Name)
    COLUMN(uint, "norma_value_1", NormaValue1)
    COLUMN(uint, "norma_value_2", NormaValue2)
    COLUMN(uint, "norma_value_3", NormaValue3)
};

// UnlockRgStageId comes with UnlockRankPrevStage, so a check of the stage alone leaves out the
// rank. The reward groups for ep, win points and champion count are separate ids of the same type,
// and mixing them up still compiles.
struct MasterRgStage : MasterBase {
    TABLE(MasterRgStage)
    COLUMN(uint, "rg_event_id", RgEventId)
    COLUMN_TEXT("stage_name", StageName)
    COLUMN(uint, "rg_stage_level", RgStageLevel)
    COLUMN(uint, "consume_gp", ConsumeGp)
    COLUMN(uint, "unlock_rg_stage_id", UnlockRgStageId)
    COLUMN(uint, "unlock_rank_prev_stage", UnlockRankPrevStage)
    COLUMN(uint, "npc_avg_team_total", NpcAvgTeamTotal)
    COLUMN(uint, "ep_bonus_per_gacha", EpBonusPerGacha)
    COLUMN(uint, "base_user_exp", BaseUserExp)
    COLUMN(uint, "base_card_exp", BaseCardExp)
    COLUMN(uint, "ep_reward_group_id", EpRewardGroupId)
    COLUMN(uint, "win_pt_reward_group_id", WinPtRewardGroupId)
    COLUMN(uint, "champion_cnt_reward_group_id", ChampionCntRewardGroupId)
    COLUMN(uint, "match_setting_id", MatchSettingId)
    COLUMN(uint, "rg_gacha_reward_prob_group_id", RgGachaRewardProbGroupId)
    COLUMN(date, "stage_start_dt", StageStartDt)
    COLUMN(date, "stage_end_dt", StageEndDt)
};

// CondCardNum means little without CondCardNumComparisonSp, which holds the operator: a 3 alone
// doesn't tell whether decks with more or with fewer such cards qualify. CondIncludeReserve and
// CondCardFilterGroupId belong to the same condition, so read them together.
struct MasterSpLeague : MasterBase {
    TABLE(MasterSpLeague)
    COLUMN_TEXT("name", Name)
    COLUMN_TEXT("desc", Desc)
    COLUMN_ENUM(CSDEF::SP_LEAGUE::DECK_COND, "cond_type", CondType)
    COLUMN(uint, "cond_card_filter_group_id", CondCardFilterGroupId)
    COLUMN(bool, "cond_include_reserve", CondIncludeReserve)
    COLUMN(uint, "cond_card_num", CondCardNum)
    COLUMN_ENUM(CSDEF::SP_LEAGUE::COMPARISON_OP, "cond_card_num_comparison_sp", CondCardNumComparisonSp)
    COLUMN(uint, "param_up_rate_per_extra", ParamUpRatePerExtra)
    COLUMN(uint, "param_down_rate", ParamDownRate)
    COLUMN(uint, "reward_group_id", RewardGroupId)
};

// VisibleStartDt and VisibleEndDt are text, while the Cm and Rg stages use the date type. They
// have to be parsed before they're compared with a time.
struct MasterSpMatchGroup : MasterBase {
    TABLE(MasterSpMatchGroup)
    COLUMN_ENUM(CSDEF::SP_MATCH::CAT, "sp_match_cat", SpMatchCat)
    COLUMN_TEXT("sp_match_group_name", SpMatchGroupName)
    COLUMN(bool, "is_unlockable", IsUnlockable)
    COLUMN(text, "visible_start_dt", VisibleStartDt)
    COLUMN(text, "visible_end_dt", VisibleEndDt)
};

struct MasterSpMatch : MasterBase {
    TABLE(MasterSpMatch)
    COLUMN(uint, "sp_match_group_id", SpMatchGroupId)
    COLUMN_TEXT("sp_match_name", SpMatchName)
    COLUMN(uint, "npc_deck_id", NpcDeckId)
    COLUMN(uint, "difficulty", Difficulty)
    COLUMN(uint, "consume_gp", ConsumeGp)
    COLUMN(uint, "user_exp", UserExp)
    COLUMN(uint, "card_exp", CardExp)
    COLUMN(uint, "ep_reward_group_id", EpRewardGroupId)
};

// P1 and P2 each have a reward group and an entry reward group. All four are uint, so the compiler
// won't notice if the sides are mixed up.
struct MasterPravelReward : MasterBase {
    TABLE(MasterPravelReward)
    COLUMN(uint, "p1_reward_group_id", P1RewardGroupId)
    COLUMN(uint, "p2_reward_group_id", P2RewardGroupId)
    COLUMN(uint, "p1_entry_reward_group_id", P1EntryRewardGroupId)
    COLUMN(uint, "p2_entry_reward_group_id", P2EntryRewardGroupId)
};

}    // namespace Qm
