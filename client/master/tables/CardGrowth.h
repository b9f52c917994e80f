// What cards need to grow.
#pragma once

#include "client/master/MasterBase.h"
#include "client/master/MasterList.h"

namespace Qm {

// Limits and base values for a pair of rarity and series. The pair isn't the row's id, so it has
// to be matched by both columns.
struct MasterCardRarity : MasterBase {
    TABLE(MasterCardRarity)
    COLUMN(uint, "card_rarity_id", CardRarityId)
    COLUMN(uint, "card_series_id", CardSeriesId)
    COLUMN(uint, "max_card_level", MaxCardLevel)
    COLUMN(uint, "max_card_ep_level", MaxCardEpLevel)
    COLUMN(uint, "max_knack_num", MaxKnackNum)
    COLUMN(uint, "kira_param_up_rate", KiraParamUpRate)
    COLUMN(uint, "trainer_base_exp", TrainerBaseExp)
    COLUMN(uint, "base_training_money", BaseTrainingMoney)
    COLUMN(uint, "base_sell_money", BaseSellMoney)
    COLUMN(uint, "ball_id", BallId)
    COLUMN(uint, "glory_card_ball_id", GloryCardBallId)
};

// One level for a rarity and series, the same two columns as in MasterCardRarity. The needed
// experience is a ulong while the rest are uint; keep it in 64 bits when adding or comparing.
struct MasterCardLevel : MasterBase {
    TABLE(MasterCardLevel)
    COLUMN(uint, "card_rarity_id", CardRarityId)
    COLUMN(uint, "card_series_id", CardSeriesId)
    COLUMN(uint, "card_level", CardLevel)
    COLUMN(ulong, "req_card_exp", ReqCardExp)
    COLUMN(uint, "trainer_exp_rate", TrainerExpRate)
    COLUMN(uint, "sell_money_rate", SellMoneyRate)
};

// Has no column for rarity or series, so a row can't set different needs for them;
// MasterCardRarity only limits the level with max_card_ep_level.
struct MasterCardEpLevel : MasterBase {
    TABLE(MasterCardEpLevel)
    COLUMN(uint, "card_ep_level", CardEpLevel)
    COLUMN(ulong, "req_card_epp", ReqCardEpp)
    COLUMN(uint, "ep_bonus_rate", EpBonusRate)
};

// Costs for a pair of base and trainer rarity. The list counts from 0 and the columns from 1, so
// index 3 gives limit_break_cost_4 and the last index is 9. KnackAddCost is not part of the list.
struct MasterCardLimitBreakCost : MasterBase {
    TABLE(MasterCardLimitBreakCost)
    COLUMN(uint, "base_card_rarity_id", BaseCardRarityId)
    COLUMN(uint, "trainer_card_rarity_id", TrainerCardRarityId)
    COLUMN(uint, "limit_break_cost_1", LimitBreakCost1)
    COLUMN(uint, "limit_break_cost_2", LimitBreakCost2)
    COLUMN(uint, "limit_break_cost_3", LimitBreakCost3)
    COLUMN(uint, "limit_break_cost_4", LimitBreakCost4)
    COLUMN(uint, "limit_break_cost_5", LimitBreakCost5)
    COLUMN(uint, "limit_break_cost_6", LimitBreakCost6)
    COLUMN(uint, "limit_break_cost_7", LimitBreakCost7)
    COLUMN(uint, "limit_break_cost_8", LimitBreakCost8)
    COLUMN(uint, "limit_break_cost_9", LimitBreakCost9)
    COLUMN(uint, "limit_break_cost_10", LimitBreakCost10)
    COLUMN(uint, "knack_add_cost", KnackAddCost)

    LIST(uint, GetLimitBreakCosts, LimitBreakCost1(), LimitBreakCost2(), LimitBreakCost3(), LimitBreakCost4(),
         LimitBreakCost5(), LimitBreakCost6(), LimitBreakCost7(), LimitBreakCost8(), LimitBreakCost9(),
         LimitBreakCost10())
};

}    // namespace Qm
