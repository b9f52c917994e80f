// Clubs, opponents, uniforms and what matches are set to.
#pragma once

#include "client/master/MasterBase.h"
#include "client/master/MasterList.h"
#include "client/workdata/enums/Card.h"
#include "client/workdata/enums/Match3d.h"
#include "client/workdata/enums/Reward.h"
#include "client/workdata/enums/Vs.h"

namespace Qm::WorkData::Common { struct CardWork; struct UniformWork; }

namespace Qm {

// Describes what a match is set up with: switches, correction of strength, opponents, teams, kits
// and the rewards of ranked play. Most rows are flat columns that point to other rows by id, as a
// match setting does with its home and away NPC. MasterNpc goes further, with methods that turn
// JSON cells into uniforms and cards. Seasons, teams and uniforms meet in MasterTeamUniform.
struct MasterMatchSetting : MasterBase {
    // Many columns here are bool, so two accessors mixed up still compile. Near pairs to watch are
    // label_type and my_label_type, and play_back_speed_min and play_back_speed.
    TABLE(MasterMatchSetting)
    COLUMN(bool, "pk_match_on", PkMatchOn)
    COLUMN(bool, "red_yellow_card_on", RedYellowCardOn)
    COLUMN(bool, "injury_on", InjuryOn)
    COLUMN(bool, "member_change_on", MemberChangeOn)
    COLUMN(bool, "demo_on", DemoOn)
    COLUMN(bool, "demo_skip_on", DemoSkipOn)
    COLUMN(bool, "half_match_on", HalfMatchOn)
    COLUMN(uint, "match_time", MatchTime)
    COLUMN(uint, "play_back_speed_min", PlayBackSpeedMin)
    COLUMN(uint, "play_back_speed", PlayBackSpeed)
    COLUMN(bool, "multi_ep_gauge_on", MultiEpGaugeOn)
    COLUMN(bool, "ep_our_on", EpOurOn)
    COLUMN(bool, "ep_their_on", EpTheirOn)
    COLUMN(bool, "ep_ranking_on", EpRankingOn)
    COLUMN(bool, "ep_vs_on", EpVsOn)
    COLUMN(bool, "my_player_marker_on", MyPlayerMarkerOn)
    COLUMN(bool, "stamp_sender_on", StampSenderOn)
    COLUMN(bool, "stamp_panel_on", StampPanelOn)
    COLUMN(bool, "stamp_role_on", StampRoleOn)
    COLUMN(bool, "speed_ctrl_on", SpeedCtrlOn)
    COLUMN_ENUM(CSDEF::MATCH3D::PLAYER_LABEL_TYPE, "label_type", LabelType)
    COLUMN_ENUM(CSDEF::MATCH3D::PLAYER_LABEL_TYPE, "my_label_type", MyLabelType)
    COLUMN(bool, "switch_camera", SwitchCamera)
    COLUMN(text, "billboard", Billboard)
    COLUMN_ENUM(CSDEF::MATCH3D::PERIOD_OF_TIME, "period_of_time", PeriodOfTime)
    COLUMN(bool, "resume_on", ResumeOn)
    COLUMN(bool, "force_end_match_on_reboot_on", ForceEndMatchOnRebootOn)
    COLUMN(bool, "player_cursor_on", PlayerCursorOn)
    COLUMN(bool, "match_start_sync_on", MatchStartSyncOn)
    COLUMN(text, "bgm", Bgm)
    COLUMN(bool, "watch_mode_on", WatchModeOn)
    COLUMN(int, "announcer_tendency", AnnouncerTendency)
    COLUMN(text, "pitch_material", PitchMaterial)
    COLUMN(int, "scene_seq_id", SceneSeqId)
    COLUMN(uint, "seed", Seed)
    COLUMN(uint, "ai_version", AiVersion)
    COLUMN(bool, "allow_back_key", AllowBackKey)
    COLUMN(int, "ball_id", BallId)
    COLUMN(uint, "home_npc_id", HomeNpcId)
    COLUMN(uint, "away_npc_id", AwayNpcId)
    COLUMN(text, "retire_dialog_3d_body", RetireDialog3dBody)
    COLUMN_TEXT("retire_dialog_home_body", RetireDialogHomeBody)
    COLUMN(text, "stadium_id", StadiumId)
    COLUMN(bool, "match_correct_on", MatchCorrectOn)
    COLUMN(bool, "tips_on", TipsOn)
};

// Links a count of wins and a count of corrections to a figure for each of the six card
// parameters.
struct MasterMatchCorrect : MasterBase {
    TABLE(MasterMatchCorrect)
    COLUMN(uint, "win_cnt", WinCnt)
    COLUMN(uint, "correct_cnt", CorrectCnt)
    COLUMN(uint, "offense", Offense)
    COLUMN(uint, "technique", Technique)
    COLUMN(uint, "stamina", Stamina)
    COLUMN(uint, "defense", Defense)
    COLUMN(uint, "power", Power)
    COLUMN(uint, "speed", Speed)

    using PARAM = CSDEF::CARD::PARAM;
    // The keys follow CSDEF::CARD::PARAM, as in GetParams of MasterCardTeamSkill, though the pairs
    // are written in another order. Match the two by key and never by place.
    LIST_BY(PARAM, uint, GetParamsRating, {PARAM::OFFENSE, Offense()}, {PARAM::TECHNIQUE, Technique()},
            {PARAM::STAMINA, Stamina()}, {PARAM::DEFENSE, Defense()}, {PARAM::POWER, Power()}, {PARAM::SPEED, Speed()})
};

// Relates a rating to a value and a range, with flags for special skills and sense.
struct MasterMatchCorrectRating : MasterBase {
    // GetValues gives min first and max second, and does not sort them if the row has them the
    // wrong way round.
    TABLE(MasterMatchCorrectRating)
    COLUMN(uint, "rating", Rating)
    COLUMN(uint, "rating_value", RatingValue)
    COLUMN(uint, "min", Min)
    COLUMN(uint, "max", Max)
    COLUMN(bool, "spskill", Spskill)
    COLUMN(bool, "sense", Sense)

    LIST(uint, GetValues, Min(), Max())
};

// An amount to add for a category, rank and level together, so all three are needed to tell rows
// apart.
struct MasterMatchCorrectRank : MasterBase {
    // add is uint and cannot hold a reduction.
    TABLE(MasterMatchCorrectRank)
    COLUMN(uint, "category", Category)
    COLUMN(uint, "rank", Rank)
    COLUMN(uint, "lv", Lv)
    COLUMN(uint, "add", Add)
};

// A complete opponent: name, emblem, formation, plans and the positions that take set pieces.
// UniformWork and CardWork are merely declared ahead in this header, so code that calls the
// methods below has to include their full definitions.
struct MasterNpc : MasterBase {
    TABLE(MasterNpc)
    COLUMN_TEXT("npc_team_name", NpcTeamName)
    COLUMN(uint, "npc_emblem_id", NpcEmblemId)
    COLUMN(uint, "npc_spike_id", NpcSpikeId)
    COLUMN(uint, "formation_id", FormationId)
    COLUMN(uint, "ch_plan_btl", ChPlanBtl)
    COLUMN(uint, "ch_plan_agg", ChPlanAgg)
    COLUMN(uint, "cp_pos", CpPos)
    COLUMN(uint, "fk_pos", FkPos)
    COLUMN(uint, "ck_pos", CkPos)
    COLUMN(uint, "pk_pos", PkPos)

    // These stand in their cells as JSON. What is missing or broken reads as defaults.
    WorkData::Common::UniformWork NpcUniformJs() const;
    // Like NpcUniformJs it returns by value, so the caller owns the result and changing it does
    // not touch the row.
    WorkData::Common::UniformWork NpcUniform2Js() const;
    // This one returns a reference, so bind it with const auto&; plain auto would copy every card.
    // The first of the bench is at index 11. Check the size before going that far.
    const std::vector<WorkData::Common::CardWork>& GetPosNpcCardParams() const;    // by position: eleven, then the bench
};

// Places an opponent deck in a stage. ep_reward_group_id is the same column that groups the rows
// of MasterEpReward.
struct MasterCmNpc : MasterBase {
    TABLE(MasterCmNpc)
    COLUMN(uint, "cm_stage_id", CmStageId)
    COLUMN(uint, "cm_npc_deck_id", CmNpcDeckId)
    COLUMN(uint, "cm_complete_reward_id", CmCompleteRewardId)
    COLUMN(uint, "ep_reward_group_id", EpRewardGroupId)
    COLUMN(uint, "cm_challenge_group_id", CmChallengeGroupId)
};

// Places an opponent deck in a stage with separate attack and defence points.
struct MasterRgNpc : MasterBase {
    TABLE(MasterRgNpc)
    COLUMN(uint, "rg_stage_id", RgStageId)
    COLUMN(uint, "npc_deck_id", NpcDeckId)
    COLUMN(uint, "rg_npc_atk_pt", RgNpcAtkPt)
    COLUMN(uint, "rg_npc_def_pt", RgNpcDefPt)
};

// What a team starts with. Socks have a uniform id of their own, so they can come from another
// uniform than the shirt, at home and away alike.
struct MasterDefaultTeamSetting : MasterBase {
    TABLE(MasterDefaultTeamSetting)
    COLUMN(uint, "emblem_id", EmblemId)
    COLUMN(uint, "home_uniform_id", HomeUniformId)
    COLUMN(uint, "home_socks_uniform_id", HomeSocksUniformId)
    COLUMN(uint, "home_main_color_id", HomeMainColorId)
    COLUMN(uint, "home_sub_color_id", HomeSubColorId)
    COLUMN(uint, "away_uniform_id", AwayUniformId)
    COLUMN(uint, "away_socks_uniform_id", AwaySocksUniformId)
    COLUMN(uint, "away_main_color_id", AwayMainColorId)
    COLUMN(uint, "away_sub_color_id", AwaySubColorId)
};

// A league team with its home and away uniforms. Its colours are text, unlike the number channels
// of MasterUniformColor.
struct MasterLeagueTeam : MasterBase {
    TABLE(MasterLeagueTeam)
    COLUMN_TEXT("team_name", TeamName)
    COLUMN_TEXT("team_name_r", TeamNameR)
    COLUMN(uint, "rank", Rank)
    COLUMN(uint, "team_uniform_home", TeamUniformHome)
    COLUMN(uint, "team_uniform_away", TeamUniformAway)
    COLUMN_TEXT("team_info", TeamInfo)
    COLUMN(text, "team_color", TeamColor)
    COLUMN(text, "sub_color", SubColor)
};

// The division is a column apart from the row's id, so the two need not be equal.
struct MasterLeagueDivision : MasterBase {
    TABLE(MasterLeagueDivision)
    COLUMN(uint, "division", Division)
};

// The bounds of a season are text, so they must be parsed before they are compared with a clock.
struct MasterLeagueSeasonYear : MasterBase {
    TABLE(MasterLeagueSeasonYear)
    COLUMN(int, "season_year", SeasonYear)
    COLUMN(text, "start_dt", StartDt)
    COLUMN(text, "end_dt", EndDt)
};

// Says which uniform a team has in which season, so a team can have many rows. The ids are int
// here, while MasterLeagueTeam holds its uniforms as uint.
struct MasterTeamUniform : MasterBase {
    TABLE(MasterTeamUniform)
    COLUMN(int, "team_id", TeamId)
    COLUMN(int, "uniform_id", UniformId)
    COLUMN(int, "season_year", SeasonYear)
};

// One uniform. uniform_no is a number of its own beside the id, and the package id is text.
struct MasterUniform : MasterBase {
    TABLE(MasterUniform)
    COLUMN(text, "uniform_package_id", UniformPackageId)
    COLUMN(uint, "zor_team_id", ZorTeamId)
    COLUMN(text, "tournament_name", TournamentName)
    COLUMN(bool, "is_keeper", IsKeeper)
    COLUMN(uint, "uniform_no", UniformNo)
    COLUMN_TEXT("uniform_name", UniformName)
    COLUMN(bool, "is_custom_uniform", IsCustomUniform)
    COLUMN(bool, "is_custom_socks", IsCustomSocks)
};

// Two colours in one row, the main one and the one for lettering, each with four channels.
struct MasterUniformColor : MasterBase {
    // The channels are uint with no upper bound here. Squeezed into a byte, 300 would become 44,
    // so clamp before narrowing.
    TABLE(MasterUniformColor)
    COLUMN(uint, "color_r", ColorR)
    COLUMN(uint, "color_g", ColorG)
    COLUMN(uint, "color_b", ColorB)
    COLUMN(uint, "color_a", ColorA)
    COLUMN(uint, "font_color_r", FontColorR)
    COLUMN(uint, "font_color_g", FontColorG)
    COLUMN(uint, "font_color_b", FontColorB)
    COLUMN(uint, "font_color_a", FontColorA)
};

// One level within a stadium rank, with the points for winning and losing, where to drop to, and
// the rewards.
struct MasterVsStadiumRankLv : MasterBase {
    // match_lose_ap is int but match_win_ap and next_ap are uint, so add up points in a signed
    // type. The category columns for ranks 1 and 2 are spelled rewrad in both the string and the
    // accessor. The string is the column's name, so it cannot be respelled on its own.
    TABLE(MasterVsStadiumRankLv)
    COLUMN(uint, "vs_stadium_rank", VsStadiumRank)
    COLUMN(uint, "vs_stadium_lv", VsStadiumLv)
    COLUMN(uint, "next_ap", NextAp)
    COLUMN(uint, "match_win_ap", MatchWinAp)
    COLUMN(int, "match_lose_ap", MatchLoseAp)
    COLUMN(int, "down_stadium_rank_lv_id", DownStadiumRankLvId)
    COLUMN(bool, "is_forced_down", IsForcedDown)
    COLUMN(uint, "final_reward_pb", FinalRewardPb)
    COLUMN(uint, "final_reward_coin", FinalRewardCoin)
    COLUMN_ENUM(CSDEF::REWARD::CATE, "rank_1_rewrad_cat_1", Rank1RewradCat1)
    COLUMN(uint, "rank_1_rewrad_cat_2", Rank1RewradCat2)
    COLUMN(uint, "rank_1_rewrad_cat_3", Rank1RewradCat3)
    COLUMN(uint, "rank_1_reward_num", Rank1RewardNum)
    COLUMN_ENUM(CSDEF::REWARD::CATE, "rank_2_rewrad_cat_1", Rank2RewradCat1)
    COLUMN(uint, "rank_2_rewrad_cat_2", Rank2RewradCat2)
    COLUMN(uint, "rank_2_rewrad_cat_3", Rank2RewradCat3)
    COLUMN(uint, "rank_2_reward_num", Rank2RewardNum)
    COLUMN_ENUM(CSDEF::REWARD::CATE, "lv_reward_cat_1", LvRewardCat1)
    COLUMN(uint, "lv_reward_cat_2", LvRewardCat2)
    COLUMN(uint, "lv_reward_cat_3", LvRewardCat3)
    COLUMN(uint, "lv_reward_num", LvRewardNum)
    COLUMN(uint, "rank_reward_group_id", RankRewardGroupId)
    COLUMN(uint, "lv_reward_group_id", LvRewardGroupId)
    COLUMN(uint, "best_rank_reward_group_id", BestRankRewardGroupId)
};

// A challenge with a target value, tied to a seal. Both numbers are int, and is_faster_win is a
// flag apart from the category.
struct MasterVsChallenge : MasterBase {
    TABLE(MasterVsChallenge)
    COLUMN(int, "vs_seal_id", VsSealId)
    COLUMN_ENUM(CSDEF::VS::CHALLENGE_CAT, "vs_challenge_cat", VsChallengeCat)
    COLUMN(bool, "is_faster_win", IsFasterWin)
    COLUMN_TEXT("name", Name)
    COLUMN(int, "norma_value", NormaValue)
};

}    // namespace Qm
