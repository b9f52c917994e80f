// Stores, items, missions and bonuses.
#pragma once

#include "client/master/MasterBase.h"
#include "client/workdata/enums/Camp.h"
#include "client/workdata/enums/Item.h"
#include "client/workdata/enums/Mission.h"
#include "client/workdata/enums/Reward.h"

namespace Qm {

// Exposes what can be bought, used or earned: stores and their goods, items, prizes, login bonuses
// and missions. Goods name their store by coin_store_id and mission steps name their mission by
// mission_id, so a caller collects them by filtering their table. Rewards take two main forms:
// written out as three categories and a number, or left to the id of a reward group or probability
// group. The rows only carry prices, limits and dates; applying them is up to the caller.
struct MasterCoinStore : MasterBase {
    TABLE(MasterCoinStore)
    COLUMN_TEXT("coin_store_name", CoinStoreName)
    COLUMN_TEXT("store_coin_name", StoreCoinName)
    COLUMN(uint, "order_priority", OrderPriority)
    COLUMN(bool, "hide", Hide)
};

// RewardCat1 to RewardCat3 and RewardNum describe one reward and have to be read together, with
// only the first typed as an enum. Four purchase limits stand side by side, one overall and the
// others daily, weekly and monthly, so meeting one says nothing about the rest.
// SaleEndDtDispStartDt is a date of its own; the sale's end is SaleEndDt.
struct MasterCoinStoreItem : MasterBase {
    TABLE(MasterCoinStoreItem)
    COLUMN(uint, "coin_store_id", CoinStoreId)
    COLUMN(uint, "original_coin_store_item_id", OriginalCoinStoreItemId)
    COLUMN(uint, "order_priority", OrderPriority)
    COLUMN(uint, "price", Price)
    COLUMN_ENUM(CSDEF::REWARD::CATE, "reward_cat1", RewardCat1)
    COLUMN(uint, "reward_cat2", RewardCat2)
    COLUMN(uint, "reward_cat3", RewardCat3)
    COLUMN(uint, "reward_num", RewardNum)
    COLUMN(uint, "max_buy_cnt", MaxBuyCnt)
    COLUMN(uint, "max_daily_buy_cnt", MaxDailyBuyCnt)
    COLUMN(uint, "max_weekly_buy_cnt", MaxWeeklyBuyCnt)
    COLUMN(uint, "max_monthly_buy_cnt", MaxMonthlyBuyCnt)
    COLUMN(date, "sale_start_dt", SaleStartDt)
    COLUMN(date, "sale_end_dt_disp_start_dt", SaleEndDtDispStartDt)
    COLUMN(date, "sale_end_dt", SaleEndDt)
    COLUMN(text, "plate_name", PlateName)
    COLUMN_TEXT("prefix_text", PrefixText)
};

struct MasterCoinStorePracticeItem : MasterBase {
    TABLE(MasterCoinStorePracticeItem)
    COLUMN_TEXT("name", Name)
    COLUMN_TEXT("desc", Desc)
    COLUMN_ENUM(CSDEF::CAMP::PRACTICE_CAT, "practice_cat", PracticeCat)
    COLUMN(uint, "enhance_value", EnhanceValue)
    COLUMN(uint, "cond1", Cond1)
    COLUMN(uint, "cond2", Cond2)
    COLUMN(uint, "cond3", Cond3)
};

struct MasterItemCardExp : MasterBase {
    TABLE(MasterItemCardExp)
    COLUMN_TEXT("item_card_exp_name", ItemCardExpName)
    COLUMN(uint, "card_filter_group_id", CardFilterGroupId)
    COLUMN(uint, "base_exp", BaseExp)
    COLUMN(uint, "price", Price)
    COLUMN_TEXT("desc", Desc)
    COLUMN(uint, "order_priority", OrderPriority)
    COLUMN_TEXT("obtain", Obtain)
};

// RecoveryParamCat, RecoveryValueCat and RecoveryValue work as one: a bare 50 tells neither which
// parameter recovers nor what kind of value it is.
struct MasterItemRecovery : MasterBase {
    TABLE(MasterItemRecovery)
    COLUMN_TEXT("item_recovery_name", ItemRecoveryName)
    COLUMN_ENUM(CSDEF::ITEM::RECOVERY_PARAM_CAT, "recovery_param_cat", RecoveryParamCat)
    COLUMN_ENUM(CSDEF::ITEM::RECOVERY_VALUE_CAT, "recovery_value_cat", RecoveryValueCat)
    COLUMN(uint, "recovery_value", RecoveryValue)
    COLUMN_TEXT("desc", Desc)
    COLUMN(uint, "order_priority", OrderPriority)
};

struct MasterItemSkillMaterial : MasterBase {
    TABLE(MasterItemSkillMaterial)
    COLUMN_TEXT("item_skill_material_name", ItemSkillMaterialName)
    COLUMN(uint, "price", Price)
    COLUMN_TEXT("desc", Desc)
    COLUMN(uint, "order_priority", OrderPriority)
    COLUMN_TEXT("obtain", Obtain)
};

// Type is a plain int instead of an enum, so the compiler can't catch a wrong kind. ThresholdLow
// and ThresholdHigh form one range and have to be changed together.
struct MasterKozuchi : MasterBase {
    TABLE(MasterKozuchi)
    COLUMN_TEXT("name", Name)
    COLUMN(int, "type", Type)
    COLUMN(uint, "threshold_low", ThresholdLow)
    COLUMN(uint, "threshold_high", ThresholdHigh)
    COLUMN(uint, "num_per_tap", NumPerTap)
    COLUMN(uint, "reward_prob_group_id", RewardProbGroupId)
};

struct MasterScratchCard : MasterBase {
    TABLE(MasterScratchCard)
    COLUMN_TEXT("name", Name)
    COLUMN(int, "type", Type)
    COLUMN(uint, "reward_prob_group_id", RewardProbGroupId)
};

struct MasterLoginBonus : MasterBase {
    TABLE(MasterLoginBonus)
    COLUMN(date, "start_dt", StartDt)
    COLUMN(date, "end_dt", EndDt)
    COLUMN(uint, "reward_group_id", RewardGroupId)
    COLUMN(text, "tex_name", TexName)
    COLUMN(uint, "highlight_login_cnt", HighlightLoginCnt)
    COLUMN(uint, "img_banner", ImgBanner)
    COLUMN(uint, "img_panel", ImgPanel)
    COLUMN(uint, "img_bg", ImgBg)
    COLUMN(uint, "login_ani", LoginAni)
    COLUMN(uint, "login_eff", LoginEff)
};

// It shares the dates and reward group of MasterLoginBonus but none of its picture columns, so
// display code for one can't simply take the other.
struct MasterSpLoginBonus : MasterBase {
    TABLE(MasterSpLoginBonus)
    COLUMN(date, "start_dt", StartDt)
    COLUMN(date, "end_dt", EndDt)
    COLUMN(uint, "reward_group_id", RewardGroupId)
    COLUMN_TEXT("disp_text", DispText)
    COLUMN(bool, "is_simple", IsSimple)
};

// Goals and rewards aren't columns here; they're in MasterMissionNorma, whose rows point back by
// MissionId.
struct MasterMission : MasterBase {
    TABLE(MasterMission)
    COLUMN_ENUM(CSDEF::MISSION::CAT, "mission_cat", MissionCat)
    COLUMN(uint, "mission_event_id", MissionEventId)
    COLUMN(uint, "order_no", OrderNo)
    COLUMN(uint, "norma_ctrl_cat", NormaCtrlCat)
    COLUMN(bool, "is_visible_gauge", IsVisibleGauge)
    COLUMN(text, "transition_scene_name", TransitionSceneName)
    COLUMN(date, "normal_mission_start_dt", NormalMissionStartDt)
    COLUMN(date, "normal_mission_end_dt", NormalMissionEndDt)
};

// A mission can own several rows: MissionId names it and NormaNo places the step, so a lookup
// needs both. With steps at NormaValue 10 and 30, each row carries its own reward.
struct MasterMissionNorma : MasterBase {
    TABLE(MasterMissionNorma)
    COLUMN(uint, "mission_id", MissionId)
    COLUMN(uint, "norma_no", NormaNo)
    COLUMN_TEXT("name", Name)
    COLUMN(uint, "norma_value", NormaValue)
    COLUMN_ENUM(CSDEF::REWARD::CATE, "reward_cat1", RewardCat1)
    COLUMN(uint, "reward_cat2", RewardCat2)
    COLUMN(uint, "reward_cat3", RewardCat3)
    COLUMN(uint, "reward_num", RewardNum)
    COLUMN(text, "plate_name", PlateName)
    COLUMN_TEXT("hint", Hint)
};

struct MasterEmMission : MasterBase {
    TABLE(MasterEmMission)
    COLUMN(uint, "em_mission_role4", EmMissionRole4)
    COLUMN_TEXT("em_mission_name", EmMissionName)
    COLUMN(uint, "em_mission_epp", EmMissionEpp)
    COLUMN(uint, "em_mission_cat", EmMissionCat)
    COLUMN(uint, "em_mission_norma", EmMissionNorma)
};

// UnlockUserLevel and UnlockCardLevel are two separate conditions, and the row doesn't say how
// they combine.
struct MasterEmMatch : MasterBase {
    TABLE(MasterEmMatch)
    COLUMN(uint, "em_match_group_id", EmMatchGroupId)
    COLUMN(uint, "difficulty", Difficulty)
    COLUMN(uint, "unlock_user_level", UnlockUserLevel)
    COLUMN(uint, "unlock_card_level", UnlockCardLevel)
};

}    // namespace Qm
