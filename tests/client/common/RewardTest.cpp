// Rewards: what they are called, how many fit, and which comes next.
#include "client/common/DrxCommon.h"
#include "client/common/events/EventCommon.h"
#include "client/common/rewards/ItemUtil.h"
#include "client/workdata/WorkData.h"
#include "engine/data/Json.h"
#include "tests/client/master/MasterTables.h"

using CSDEF::REWARD::CATE;
using Qm::WorkData::Work;
namespace ItemUtil = Qm::ItemUtil;

namespace {

struct Rewards : MasterTables {
    void SetUp() override {
        MasterTables::SetUp();
        use("MasterString",
            "key\tvalue\nTXT_NAME__00001\tballs\nTXT_NAME__00007\tB\nTXT_NAME__00002\t coins\nTXT_NB__00056\tx{0}\nNICK\tTaro\n"
            "FULL\tTaro Yamada\nSHIRT\tShirt\nBOOTS\tBoots\nREWARD_NAME__012003004\tRoad\nREWARD_NAME__DESC_012003004\tLong\n");
        use("MasterCard", "id\tcard_nick_name\tcard_full_name\n5\tNICK\tFULL\n");
        use("MasterUniform", "id\tuniform_name\n7\tSHIRT\n");
        use("MasterItemCardExp", "id\titem_card_exp_name\tdesc\tobtain\n8\tBOOTS\tNICK\tFULL\n");
        // Rows 1 to 3 form group 1: one reward at 300 points, one at 100, and a card that repeats
        // every 50 from 200 on. Row 4 is a REWARD_ID that names itself.
        use("MasterReward",
            "id\treward_group_id\treward_rtype\treward_range_start\treward_range_loop_floor\treward_cat_1_id\treward_cat_2_id\t"
            "reward_cat_3_id\treward_num\tis_mail\tis_highlight\n"
            "1\t1\t1\t300\t0\tMONEY\t0\t0\t300\t0\t0\n2\t1\t1\t100\t0\tEB\t0\t0\t5\t1\t0\n3\t1\t2\t50\t200\tCARD\t5\t0\t1\t0\t1\n"
            "4\t2\t1\t1\t0\tREWARD_ID\t4\t0\t1\t0\t0\n");
    }
    // Work is shared by the tests, so it is set back here or the imported cards and items would
    // still be held in the next one.
    void TearDown() override { MasterTables::TearDown(); Work::Init(); }
};

TEST_F(Rewards, HaveNames) {
    struct Case { CATE cate; std::uint32_t id, subId, option, number; const char* name; };
    // Option 1 asks for the short form, "B" or the nickname. Money puts its number in front, and 0
    // leaves just the word; balls leave their 5 out. The key for RG joins category, id and subId
    // with three digits each, as 012003004. REWARD_ID takes name and number from the MasterReward
    // row, so the 7 gives way to 300; an unknown row, or one that points to itself, ends in an
    // empty name.
    for (auto [cate, id, subId, option, number, name] : {Case{CATE::EB, 0, 0, 0, 5, "balls"},
                                                         {CATE::EB, 0, 0, 1, 5, "B"},
                                                         {CATE::MONEY, 0, 0, 0, 0, " coins"},
                                                         {CATE::MONEY, 0, 0, 0, 1500, "1500 coins"},
                                                         {CATE::CARD, 5, 0, 0, 0, "Taro Yamada"},
                                                         {CATE::CARD, 5, 0, 1, 0, "Taro"},
                                                         {CATE::CARD, 6, 0, 0, 0, ""},
                                                         {CATE::ITEM, 3, 8, 0, 0, "Boots"},
                                                         {CATE::ITEM, 9, 8, 0, 0, ""},
                                                         {CATE::RG, 3, 4, 0, 0, "Road"},
                                                         {CATE::REWARD_ID, 1, 0, 1, 7, "300 coins"},
                                                         {CATE::REWARD_ID, 99, 0, 0, 0, ""},
                                                         {CATE::REWARD_ID, 4, 0, 0, 0, ""}})
        EXPECT_EQ(ItemUtil::GetRewardName(cate, id, subId, option, number), name) << int(cate) << " " << id;
    // The item has NICK as its desc and FULL as its obtain, so the joined text shows that each
    // call reads its own column.
    EXPECT_EQ(ItemUtil::GetRewardDesc(CATE::ITEM, 3, 8) + ItemUtil::GetRewardObtain(CATE::ITEM, 3, 8), "TaroTaro Yamada");
    // Only the first call finds a text: no description key exists for 3 and 5, and the card gives
    // nothing for how it is obtained.
    EXPECT_EQ(ItemUtil::GetRewardDesc(CATE::RG, 3, 4) + ItemUtil::GetRewardDesc(CATE::RG, 3, 5) +
                  ItemUtil::GetRewardObtain(CATE::CARD, 5, 0),
              "Long");
    // Missing names are left empty without a message.
    EXPECT_EQ(Told(), "");

    // The count is written by category: not at all for a uniform, in front for money, and as x2
    // for cards and items, where only items get a space. An item with a count of 0 shows just its
    // name.
    EXPECT_EQ(DrxCommon::GetRewardName(CATE::UNIFORM, 7, 0, 5), "Shirt");
    EXPECT_EQ(DrxCommon::GetRewardName(CATE::MONEY, 0, 0, 1000), "1000 coins");
    EXPECT_EQ(DrxCommon::GetRewardName(CATE::CARD, 5, 0, 2), "Taro Yamadax2");
    EXPECT_EQ(DrxCommon::GetRewardName(CATE::ITEM, 3, 8, 2) + "|" + DrxCommon::GetRewardName(CATE::ITEM, 3, 8, 0),
              "Boots x2|Boots");
    EXPECT_EQ(EventCommon::GetRewardName(CATE::ITEM, 3, 8, 3, true), "Boots x3");
    EXPECT_EQ(EventCommon::GetRewardName(CATE::MONEY, 0, 0, 500, true), "500 coins");
}

TEST_F(Rewards, FitUpToALimit) {
    Work::Import(ParseJson(R"({"User":{"Money":99999990,"CardMax":2,"Cards":{"1":{"CardId":5},"2":{"CardId":5}},"UniformIds":{"7":{"Id":7}},
                                       "Items":{"3":{"8":{"ItemId":8,"ItemNum":4}}}}})"));
    struct Case { CATE cate; std::uint32_t id, subId, have; bool isCounted; std::uint32_t fits; };
    // The column fits is the largest amount that still goes in: 99999990 + 9 reaches 99999999 for
    // money, 4 + 99995 reaches 99999 for an item, and two cards already fill the CardMax of 2.
    for (auto [cate, id, subId, have, isCounted, fits] : {Case{CATE::MONEY, 0, 0, 99999990, true, 9},
                                                          {CATE::CARD, 5, 0, 2, true, 0},
                                                          {CATE::ITEM, 3, 8, 4, true, 99995},
                                                          {CATE::ITEM, 3, 9, 0, true, 99999}}) {
        EXPECT_EQ(ItemUtil::GetRewardHaveNum(cate, id, subId).num, have) << int(cate);
        EXPECT_EQ(ItemUtil::GetRewardHaveNum(cate, id, subId).isCounted, isCounted) << int(cate);
        // CheckItemGetMax answers true when the amount is too much, so each limit is tried from
        // both sides: exactly full is allowed, one more is not.
        EXPECT_FALSE(ItemUtil::CheckItemGetMax(fits, cate, id, subId)) << int(cate);
        EXPECT_TRUE(ItemUtil::CheckItemGetMax(fits + 1, cate, id, subId)) << int(cate);
    }
    EXPECT_EQ(ItemUtil::GetRewardHaveNum(CATE::UNIFORM, 7, 0).num, 1);
    // A uniform is held but not counted, so even 9 more are not too many.
    EXPECT_FALSE(ItemUtil::GetRewardHaveNum(CATE::UNIFORM, 7, 0).isCounted ||
                 ItemUtil::CheckItemGetMax(9, CATE::UNIFORM, 7, 0));
    EXPECT_FALSE(ItemUtil::CheckItemGetMax(0xffffffff, CATE::ITEM, 6, 0) ||
                 ItemUtil::CheckItemBulkGet(CATE::CARD_LOTTERY, 1));
    EXPECT_EQ(Told(), "");
    EXPECT_TRUE(ItemUtil::CheckItemBulkGet(CATE::JD, 0));
    EXPECT_EQ(Told(), "アイテムの一括受け取り処理が実装されていません。必ず実装してください(JD) ");
    EXPECT_EQ(ItemUtil::GetRewardPriority(CATE::RG) - ItemUtil::GetRewardPriority(CATE::CARD_LOTTERY) +
                  ItemUtil::GetRewardPriority(CATE::VS),
              1100);
}

TEST_F(Rewards, NextOneForPoints) {
    struct Case { std::uint64_t have, rest; CATE cate; };
    // From 150 the repeating card is nearest, at its floor of 200. From 250 card and money both
    // lie at 300, and the money, given once, wins. From 400 only the card is left, at 450.
    for (auto [have, rest, cate] :
         {Case{0, 100, CATE::EB}, {150, 50, CATE::CARD}, {250, 50, CATE::MONEY}, {400, 50, CATE::CARD}}) {
        const auto next = EventCommon::GetNextPointRewardData(1, have);
        ASSERT_TRUE(next.reward) << have;
        EXPECT_EQ(next.restPoint, rest) << have;
        EXPECT_EQ(next.reward->Cat1, cate) << have;
    }
    // The plain lookup takes the start of 50 as a single mark and leaves the floor aside: 50 - 40
    // = 10. At 300, the highest mark, nothing is left.
    EXPECT_EQ(EventCommon::GetNextPlainPointRewardData(1, 40).restPoint, 10);     // of the repeating one
    EXPECT_FALSE(EventCommon::GetNextPlainPointRewardData(1, 300).reward || EventCommon::GetNextPointRewardData(0, 1).reward);
}

TEST_F(Rewards, PrizesOfADraw) {
    use("MasterRewardProb",
        "id\treward_prob_group_id\treward_cat_1_id\treward_cat_2_id\treward_cat_3_id\treward_num\n1\t70\t2\t0\t0\t500\n2\t71\t3\t5\t0\t1\n");
    // Group, category and number must all match a prize: group 71 holds just the card, and 501
    // misses the 500 of group 70.
    EXPECT_TRUE(DrxCommon::IsHighLightReward(70, CATE::MONEY, 0, 0, 500));
    EXPECT_FALSE(DrxCommon::IsHighLightReward(71, CATE::MONEY, 0, 0, 500) ||
                 DrxCommon::IsHighLightReward(70, CATE::MONEY, 0, 0, 501));
}

TEST(Events, GoThroughPhases) {
    using enum EventCommon::State;
    const auto at = [](int hour) { return DateTime(2018, 9, 3, hour); };
    // A phase includes the moment it ends at: 3600 seconds after the start it is still Event, one
    // second later Aggregate. Before the first time and after the last there is None.
    const std::pair<double, EventCommon::State> cases[] = {{-1, None},        {0, Event},        {3600, Event},
                                                           {3601, Aggregate}, {7200, Aggregate}, {7201, Reward},
                                                           {10800, Reward},   {10801, None}};
    const EventCommon::Days days{at(1), at(2), at(3), at(4)};
    for (auto [seconds, state] : cases)
        EXPECT_EQ(days.At(at(1).AddSeconds(seconds)), state) << seconds;
}

}    // namespace
