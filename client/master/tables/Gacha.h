// Lotteries and rewards.
#pragma once

#include "client/master/MasterBase.h"
#include "client/master/MasterList.h"
#include "client/workdata/enums/BoxGacha.h"
#include "client/workdata/enums/Reward.h"

namespace Qm {

// Describes lotteries, what they cost, what they show and what they give. MasterGacha is the
// centre: discount, lottery and counter reward rows point back to it by gacha_id and are picked
// out further by a counter value. Box lotteries form a second family, in which a box row names a
// reward group and a column of amounts. The general reward tables work the same way, by group ids
// that several rows can share. The structs only expose the columns, so joining rows and drawing
// from them happens in the callers.
struct MasterGacha : MasterBase {
    // The price can stand in two columns, consume_num and gacha_ticket_consume_num, so a change of
    // cost may have to touch both. lottery_counter_reset_cat is a bare uint, and the compiler will
    // not catch a wrong category.
    TABLE(MasterGacha)
    COLUMN_TEXT("gacha_name", GachaName)
    COLUMN(uint, "gacha_group_id", GachaGroupId)
    COLUMN(uint, "card_num", CardNum)
    COLUMN(bool, "is_only_paid_pb", IsOnlyPaidPb)
    COLUMN(uint, "consume_num", ConsumeNum)
    COLUMN(uint, "gacha_ticket_consume_num", GachaTicketConsumeNum)
    COLUMN(uint, "max_retry_count", MaxRetryCount)
    COLUMN(uint, "retry_card_filter_group_id", RetryCardFilterGroupId)
    COLUMN(uint, "count_per_lap", CountPerLap)
    COLUMN(uint, "max_play_count", MaxPlayCount)
    COLUMN(uint, "lottery_counter_reset_cat", LotteryCounterResetCat)
    COLUMN(uint, "lottery_counter_last_value", LotteryCounterLastValue)
    COLUMN(text, "billboard_tex", BillboardTex)
    COLUMN(bool, "is_limit_enable", IsLimitEnable)
    COLUMN(uint, "tab_id", TabId)
};

// Gives a discount for one lottery at one counter value. A lottery can have several such rows, so
// gacha_id alone does not pick one.
struct MasterGachaDiscount : MasterBase {
    TABLE(MasterGachaDiscount)
    COLUMN(uint, "gacha_id", GachaId)
    COLUMN(uint, "discount_counter_value", DiscountCounterValue)
    COLUMN(uint, "discount_num", DiscountNum)
};

// Sets ten probabilities against a grade condition, one row per condition.
struct MasterGachaEffect : MasterBase {
    // PROB_CATS is written like a constant but is a list made by LIST from the row's own columns,
    // so it differs from row to row. Category 10 is its last element, at index 9.
    TABLE(MasterGachaEffect)
    COLUMN(uint, "grade_cond", GradeCond)
    COLUMN(uint, "prob_cat1", ProbCat1)
    COLUMN(uint, "prob_cat2", ProbCat2)
    COLUMN(uint, "prob_cat3", ProbCat3)
    COLUMN(uint, "prob_cat4", ProbCat4)
    COLUMN(uint, "prob_cat5", ProbCat5)
    COLUMN(uint, "prob_cat6", ProbCat6)
    COLUMN(uint, "prob_cat7", ProbCat7)
    COLUMN(uint, "prob_cat8", ProbCat8)
    COLUMN(uint, "prob_cat9", ProbCat9)
    COLUMN(uint, "prob_cat10", ProbCat10)

    LIST(uint, PROB_CATS, ProbCat1(), ProbCat2(), ProbCat3(), ProbCat4(), ProbCat5(), ProbCat6(), ProbCat7(),
         ProbCat8(), ProbCat9(), ProbCat10())
};

// What a lottery shows at a given counter value. is_first_counter is part of the choice along with
// gacha_id and the value, so leaving it out can match two rows.
struct MasterGachaLottery : MasterBase {
    // The two captions have the same three columns each, but no list joins them. Their num columns
    // are text and not numbers, so they need parsing before any arithmetic.
    TABLE(MasterGachaLottery)
    COLUMN(uint, "gacha_id", GachaId)
    COLUMN(bool, "is_first_counter", IsFirstCounter)
    COLUMN(uint, "lottery_counter_value", LotteryCounterValue)
    COLUMN_TEXT("disp_text", DispText)
    COLUMN(text, "leftup_caption1_blueprint_name", LeftupCaption1BlueprintName)
    COLUMN(uint, "leftup_caption1_priority", LeftupCaption1Priority)
    COLUMN(text, "leftup_caption1_num", LeftupCaption1Num)
    COLUMN(text, "leftup_caption2_blueprint_name", LeftupCaption2BlueprintName)
    COLUMN(uint, "leftup_caption2_priority", LeftupCaption2Priority)
    COLUMN(text, "leftup_caption2_num", LeftupCaption2Num)
};

// Up to three rewards for reaching a counter value, chosen by the same three keys as a
// MasterGachaLottery row.
struct MasterGachaReward : MasterBase {
    // In reward_2_reward_cat_3 the first number is the reward and the last one the category level.
    // The lists go by level, so the second reward is the second element of REWARD_CAT_1S,
    // REWARD_CAT_2S, REWARD_CAT_3S and REWARD_NUMS.
    TABLE(MasterGachaReward)
    COLUMN(uint, "gacha_id", GachaId)
    COLUMN(bool, "is_first_counter", IsFirstCounter)
    COLUMN(uint, "reward_counter_value", RewardCounterValue)
    COLUMN_ENUM(CSDEF::REWARD::CATE, "reward_1_reward_cat_1", Reward1RewardCat1)
    COLUMN(uint, "reward_1_reward_cat_2", Reward1RewardCat2)
    COLUMN(uint, "reward_1_reward_cat_3", Reward1RewardCat3)
    COLUMN(uint, "reward_1_reward_num", Reward1RewardNum)
    COLUMN_ENUM(CSDEF::REWARD::CATE, "reward_2_reward_cat_1", Reward2RewardCat1)
    COLUMN(uint, "reward_2_reward_cat_2", Reward2RewardCat2)
    COLUMN(uint, "reward_2_reward_cat_3", Reward2RewardCat3)
    COLUMN(uint, "reward_2_reward_num", Reward2RewardNum)
    COLUMN_ENUM(CSDEF::REWARD::CATE, "reward_3_reward_cat_1", Reward3RewardCat1)
    COLUMN(uint, "reward_3_reward_cat_2", Reward3RewardCat2)
    COLUMN(uint, "reward_3_reward_cat_3", Reward3RewardCat3)
    COLUMN(uint, "reward_3_reward_num", Reward3RewardNum)

    LIST(CSDEF::REWARD::CATE, REWARD_CAT_1S, Reward1RewardCat1(), Reward2RewardCat1(), Reward3RewardCat1())
    LIST(uint, REWARD_CAT_2S, Reward1RewardCat2(), Reward2RewardCat2(), Reward3RewardCat2())
    LIST(uint, REWARD_CAT_3S, Reward1RewardCat3(), Reward2RewardCat3(), Reward3RewardCat3())
    LIST(uint, REWARD_NUMS, Reward1RewardNum(), Reward2RewardNum(), Reward3RewardNum())
};

// One lap of a box lottery. Rows with the same box_group_id are told apart by lap, and each lap
// can have its own price, rewards and reset rule.
struct MasterBoxGacha : MasterBase {
    // box_reward_group_id picks the MasterBoxGachaReward rows, and box_num_col is the number that
    // goes with their ten box_num columns.
    TABLE(MasterBoxGacha)
    COLUMN(uint, "box_group_id", BoxGroupId)
    COLUMN(uint, "lap", Lap)
    COLUMN(uint, "consume_num", ConsumeNum)
    COLUMN_ENUM(CSDEF::BOX_GACHA::LOOP_TYPE, "loop_type", LoopType)
    COLUMN_ENUM(CSDEF::BOX_GACHA::RESET_TYPE, "reset_type", ResetType)
    COLUMN(uint, "box_reward_group_id", BoxRewardGroupId)
    COLUMN(uint, "box_num_col", BoxNumCol)
};

// One kind of reward in a box. The same reward row can serve several boxes, because it carries ten
// amounts side by side.
struct MasterBoxGachaReward : MasterBase {
    // reward_num and the box_num columns are different amounts, so do not use one for the other.
    // If a column number is counted from 1 as the names are, column 4 is box_num_4, which is index
    // 3 in GetBoxNums.
    TABLE(MasterBoxGachaReward)
    COLUMN(uint, "box_reward_group_id", BoxRewardGroupId)
    COLUMN_ENUM(CSDEF::REWARD::CATE, "reward_cat_1_id", RewardCat1Id)
    COLUMN(uint, "reward_cat_2_id", RewardCat2Id)
    COLUMN(uint, "reward_cat_3_id", RewardCat3Id)
    COLUMN(uint, "reward_num", RewardNum)
    COLUMN(uint, "box_num_1", BoxNum1)
    COLUMN(uint, "box_num_2", BoxNum2)
    COLUMN(uint, "box_num_3", BoxNum3)
    COLUMN(uint, "box_num_4", BoxNum4)
    COLUMN(uint, "box_num_5", BoxNum5)
    COLUMN(uint, "box_num_6", BoxNum6)
    COLUMN(uint, "box_num_7", BoxNum7)
    COLUMN(uint, "box_num_8", BoxNum8)
    COLUMN(uint, "box_num_9", BoxNum9)
    COLUMN(uint, "box_num_10", BoxNum10)
    COLUMN(bool, "is_special", IsSpecial)
    COLUMN(bool, "is_highlight", IsHighlight)
    COLUMN(bool, "is_mail", IsMail)
    COLUMN_TEXT("mail_text", MailText)

    LIST(uint, GetBoxNums, BoxNum1(), BoxNum2(), BoxNum3(), BoxNum4(), BoxNum5(), BoxNum6(), BoxNum7(), BoxNum8(),
         BoxNum9(), BoxNum10())
};

// One reward for a range of values within a reward group. Several rewards for the same range take
// several rows, as a row has room for just one.
struct MasterReward : MasterBase {
    // The range is two separate uints, and nothing here makes sure that the start is not above the
    // end.
    TABLE(MasterReward)
    COLUMN(uint, "reward_group_id", RewardGroupId)
    COLUMN(uint, "reward_rtype", RewardRtype)
    COLUMN(uint, "reward_range_start", RewardRangeStart)
    COLUMN(uint, "reward_range_end", RewardRangeEnd)
    COLUMN(uint, "reward_range_loop_floor", RewardRangeLoopFloor)
    COLUMN(uint, "reward_view_priority", RewardViewPriority)
    COLUMN_ENUM(CSDEF::REWARD::CATE, "reward_cat_1_id", RewardCat1Id)
    COLUMN(uint, "reward_cat_2_id", RewardCat2Id)
    COLUMN(uint, "reward_cat_3_id", RewardCat3Id)
    COLUMN(uint, "reward_num", RewardNum)
    COLUMN(uint, "opt_value_1", OptValue1)
    COLUMN(bool, "is_mail", IsMail)
    COLUMN_TEXT("mail_text", MailText)
    COLUMN_TEXT("mail_notice_text", MailNoticeText)
    COLUMN(uint, "mail_notice_days", MailNoticeDays)
    COLUMN(bool, "is_highlight", IsHighlight)
};

// One reward with ten alternative probabilities, so that a group can be drawn from with different
// odds without repeating its rows.
struct MasterRewardProb : MasterBase {
    // Here reward_cat_1_id is a bare uint, while MasterReward and MasterBoxGachaReward give it as
    // CSDEF::REWARD::CATE. Code that handles both needs a cast.
    TABLE(MasterRewardProb)
    COLUMN(uint, "reward_prob_group_id", RewardProbGroupId)
    COLUMN(uint, "campaign_id", CampaignId)
    COLUMN(uint, "reward_cat_1_id", RewardCat1Id)
    COLUMN(uint, "reward_cat_2_id", RewardCat2Id)
    COLUMN(uint, "reward_cat_3_id", RewardCat3Id)
    COLUMN(uint, "reward_num", RewardNum)
    COLUMN(uint, "reward_prob_1", RewardProb1)
    COLUMN(uint, "reward_prob_2", RewardProb2)
    COLUMN(uint, "reward_prob_3", RewardProb3)
    COLUMN(uint, "reward_prob_4", RewardProb4)
    COLUMN(uint, "reward_prob_5", RewardProb5)
    COLUMN(uint, "reward_prob_6", RewardProb6)
    COLUMN(uint, "reward_prob_7", RewardProb7)
    COLUMN(uint, "reward_prob_8", RewardProb8)
    COLUMN(uint, "reward_prob_9", RewardProb9)
    COLUMN(uint, "reward_prob_10", RewardProb10)
    COLUMN(bool, "is_highlight", IsHighlight)

    LIST(uint, GetRewardProbs, RewardProb1(), RewardProb2(), RewardProb3(), RewardProb4(), RewardProb5(),
         RewardProb6(), RewardProb7(), RewardProb8(), RewardProb9(), RewardProb10())
};

// Ten steps of EP, each with a target, a probability column and a box category. The
// reward_prob_group_id and campaign_id columns also stand in MasterRewardProb, where the rewards
// themselves are.
struct MasterEpReward : MasterBase {
    // The columns run step by step but the lists run by kind, so step 2 is the second element of
    // all three. In ep_reward_box_cat_2_id the number is the step, unlike reward_cat_2_id, where
    // it is a category level.
    TABLE(MasterEpReward)
    COLUMN(uint, "ep_reward_group_id", EpRewardGroupId)
    COLUMN(uint, "reward_prob_group_id", RewardProbGroupId)
    COLUMN(uint, "campaign_id", CampaignId)
    COLUMN(uint, "norma_ep_1", NormaEp1)
    COLUMN(uint, "reward_prob_col_1", RewardProbCol1)
    COLUMN(uint, "ep_reward_box_cat_1_id", EpRewardBoxCat1Id)
    COLUMN(uint, "norma_ep_2", NormaEp2)
    COLUMN(uint, "reward_prob_col_2", RewardProbCol2)
    COLUMN(uint, "ep_reward_box_cat_2_id", EpRewardBoxCat2Id)
    COLUMN(uint, "norma_ep_3", NormaEp3)
    COLUMN(uint, "reward_prob_col_3", RewardProbCol3)
    COLUMN(uint, "ep_reward_box_cat_3_id", EpRewardBoxCat3Id)
    COLUMN(uint, "norma_ep_4", NormaEp4)
    COLUMN(uint, "reward_prob_col_4", RewardProbCol4)
    COLUMN(uint, "ep_reward_box_cat_4_id", EpRewardBoxCat4Id)
    COLUMN(uint, "norma_ep_5", NormaEp5)
    COLUMN(uint, "reward_prob_col_5", RewardProbCol5)
    COLUMN(uint, "ep_reward_box_cat_5_id", EpRewardBoxCat5Id)
    COLUMN(uint, "norma_ep_6", NormaEp6)
    COLUMN(uint, "reward_prob_col_6", RewardProbCol6)
    COLUMN(uint, "ep_reward_box_cat_6_id", EpRewardBoxCat6Id)
    COLUMN(uint, "norma_ep_7", NormaEp7)
    COLUMN(uint, "reward_prob_col_7", RewardProbCol7)
    COLUMN(uint, "ep_reward_box_cat_7_id", EpRewardBoxCat7Id)
    COLUMN(uint, "norma_ep_8", NormaEp8)
    COLUMN(uint, "reward_prob_col_8", RewardProbCol8)
    COLUMN(uint, "ep_reward_box_cat_8_id", EpRewardBoxCat8Id)
    COLUMN(uint, "norma_ep_9", NormaEp9)
    COLUMN(uint, "reward_prob_col_9", RewardProbCol9)
    COLUMN(uint, "ep_reward_box_cat_9_id", EpRewardBoxCat9Id)
    COLUMN(uint, "norma_ep_10", NormaEp10)
    COLUMN(uint, "reward_prob_col_10", RewardProbCol10)
    COLUMN(uint, "ep_reward_box_cat_10_id", EpRewardBoxCat10Id)

    LIST(uint, GetNormaEps, NormaEp1(), NormaEp2(), NormaEp3(), NormaEp4(), NormaEp5(), NormaEp6(), NormaEp7(),
         NormaEp8(), NormaEp9(), NormaEp10())
    LIST(uint, GetRewardProbCols, RewardProbCol1(), RewardProbCol2(), RewardProbCol3(), RewardProbCol4(),
         RewardProbCol5(), RewardProbCol6(), RewardProbCol7(), RewardProbCol8(), RewardProbCol9(), RewardProbCol10())
    LIST(uint, GetEpRewardBoxCats, EpRewardBoxCat1Id(), EpRewardBoxCat2Id(), EpRewardBoxCat3Id(), EpRewardBoxCat4Id(),
         EpRewardBoxCat5Id(), EpRewardBoxCat6Id(), EpRewardBoxCat7Id(), EpRewardBoxCat8Id(), EpRewardBoxCat9Id(),
         EpRewardBoxCat10Id())
};

// A campaign with a category and three general values.
struct MasterCampaign : MasterBase {
    // value1 to value3 have no type beyond uint and no list, and opt_js comes out as text, so
    // reading sense into them is the caller's part.
    TABLE(MasterCampaign)
    COLUMN(uint, "campaign_cat", CampaignCat)
    COLUMN(uint, "value1", Value1)
    COLUMN(uint, "value2", Value2)
    COLUMN(uint, "value3", Value3)
    COLUMN(text, "opt_js", OptJs)
    COLUMN_TEXT("campaign_name", CampaignName)
    COLUMN(uint, "campaign_icon_id", CampaignIconId)
    COLUMN(uint, "event_campaign_icon_id", EventCampaignIconId)
    COLUMN(bool, "push_notification", PushNotification)
    COLUMN(bool, "show_campaign", ShowCampaign)
};

}    // namespace Qm
