// The lists of what events give: their order, their marks, and where they open.
#include "client/common/events/RewardRows.h"
#include "tests/client/master/MasterTables.h"

using namespace EventCommon;

namespace {

// Group 1 holds rewards for points, with reward_rtype 2 for the repeating ones, and group 2 holds
// ranges of ranks. The texts are bare patterns, so a caption shows which text and numbers it was
// made from.
struct RewardLists : MasterTables {
    void SetUp() override {
        MasterTables::SetUp();
        use("MasterString", "key\tvalue\nTXT_NAME__00002\t coins\nONE\t{0}\nFROM\t{0}-{1}\nLAST\t{0}-\nEACH\t{0}+{1}\nDRAW\t{0}+{1}?\n");
        use("MasterReward", "id\treward_group_id\treward_rtype\treward_range_start\treward_range_end\treward_range_loop_floor\treward_view_priority\treward_cat_1_id\t"
                            "reward_cat_2_id\treward_cat_3_id\treward_num\tis_highlight\n"
                            "1\t1\t1\t100\t0\t0\t0\tMONEY\t0\t0\t10\t0\n2\t1\t1\t500\t0\t0\t2\tMONEY\t0\t0\t50\t0\n3\t1\t1\t300\t0\t0\t0\tMONEY\t0\t0\t30\t1\n"
                            "4\t1\t1\t500\t0\t0\t1\tMONEY\t0\t0\t51\t0\n5\t1\t1\t100\t0\t0\t0\tMONEY\t0\t0\t11\t0\n"
                            "6\t1\t2\t200\t0\t700\t0\tMONEY\t0\t0\t7\t0\n7\t1\t2\t50\t0\t600\t0\tRANDOM_BOX\t9\t2\t1\t0\n"
                            "11\t2\t1\t1\t0\t0\t0\tMONEY\t0\t0\t3\t0\n12\t2\t1\t2\t10\t0\t0\tMONEY\t0\t0\t2\t0\n13\t2\t1\t1\t0\t0\t0\tMONEY\t0\t0\t2\t0\n"
                            "14\t2\t1\t11\t99999999\t0\t0\tMONEY\t0\t0\t1\t0\n");
        // Prize 1 has a chance only in column 1, prize 2 only in column 2 and prize 3 in both, so
        // the prizes listed tell which column was read.
        use("MasterRewardProb", "id\treward_prob_group_id\treward_cat_1_id\treward_num\treward_prob_1\treward_prob_2\treward_prob_3\n"
                                "1\t9\t2\t1\t5\t0\t0\n2\t9\t2\t2\t0\t5\t0\n3\t9\t2\t3\t5\t5\t0\n");
    }

    // "500:51 500:50 300!:30" and so on: got ones have a star, the next one an exclamation mark.
    static std::string told(const std::vector<RewardRow>& rows) {
        std::string all;
        for (auto& row : rows) {
            all += (all.empty() ? "" : " ") + row.caption + (row.isGot ? "*" : "") + (row.isNext ? "!" : "") + ":";
            for (std::size_t i = 0; i < row.rewards.size(); ++i) all += (i ? "," : "") + std::to_string(row.rewards[i].Num);
        }
        return all;
    }
};

TEST_F(RewardLists, ForPointsBeginWithTheHighest) {
    using enum PointRewards::Form;
    struct Case { std::uint64_t point; const char *repeat, *draw; PointRewards::Form form; const char* rows; };
    // At 350 points, 300 and 100 are got and both rows of 500 are next. SHARED joins the two at
    // 100 but not the two at 500, which differ in reward_view_priority. A box is followed by its
    // prizes as rows without a caption. In the first three cases an empty repeatText or drawText
    // leaves those rows out, while PLAIN lists them by reward_range_start, as 200 and 50. Five
    // billion needs more than 32 bits.
    for (auto [point, repeat, draw, form, rows] :
         {Case{350, "EACH", "DRAW", SHARED, "500!:51 500!:50 300*:30 100*:10,11 700+200:7 600+50?: :2 :3"},
          {99, "EACH", "", SHARED, "500:51 500:50 300:30 100!:10,11 700+200:7"},
          {5'000'000'000, "", "", ALONE, "500*:51 500*:50 300*:30 100*:10 100*:11"},
          {300, "", "", PLAIN, "500!:50 500!:51 300*:30 200*:7 100*:10 100*:11 50*:1"}})
        EXPECT_EQ(told(RowsFor(PointRewards{.group = 1, .point = point, .repeatText = repeat, .drawText = draw, .form = form})), rows) << point;
    EXPECT_TRUE(RowsFor(PointRewards{.group = 0}).empty() && RowsFor(PointRewards{.group = 77}).empty());
}

TEST_F(RewardLists, ForRanksMarkThePlayersOwn) {
    const auto rows = RowsFor(RankRewards{2, false, "ONE", "FROM", "LAST"});
    EXPECT_EQ(told(rows), "1:3,2 2-10:2 11-:1");
    // With true the rewards of one range are added up, 3 + 2 = 5. Without a text for the last
    // range its end is written out as in any other.
    EXPECT_EQ(told(RowsFor(RankRewards{2, true, "ONE", "FROM", ""})), "1:5 2-10:2 11-99999999:1");
    // Both ends belong to a range, so 10 is still in 2-10, and an end of 0 means the start alone.
    // Rank 0 is in none.
    for (auto [rank, marked] : {std::pair{0u, "000"}, {1u, "100"}, {10u, "010"}, {11u, "001"}}) {
        std::string marks;
        for (auto& row : rows) marks += row.HoldsRank(rank) ? '1' : '0';
        EXPECT_EQ(marks, marked) << rank;
    }
}

TEST_F(RewardLists, OfBoxesHoldWhatTheirColumnMayBring) {
    // The box comes first as a row without rewards. Column 0 gives the same as column 1, and 7 the
    // same as 2.
    for (auto [column, rows] : {std::pair{1, "Box: :1 :3"}, {2, "Box: :2 :3"}, {0, "Box: :1 :3"}, {7, "Box: :2 :3"}})
        EXPECT_EQ(told(RowsFor(BoxRewards{"Box", {}, 9, column})), rows) << column;
    EXPECT_TRUE(RowsFor(BoxRewards{"Box", {}, 77}).empty());
}

TEST(RewardList, OpensWhereThePlayerStands) {
    struct Case { int reached, total, room; float place; };
    // The longer lists follow 1 - (reached - room) / (total - 2 * room), held between 0 and 1: 15
    // of 20 with room for 4 gives 1 - 11 / 12. A list no longer than its room gives 1.
    for (auto [reached, total, room, place] : {Case{-1, 20, 4, 1}, {3, 20, 4, 1}, {10, 20, 4, 0.5f}, {15, 20, 4, 1 - 11 / 12.f}, {16, 20, 4, 0}, {5, 4, 4, 1}, {7, 10, 4, 0}, {5, 10, 4, 0.5f}, {0, 0, 4, 1}, {2, 3, 0, 1 - 2 / 3.f}})
        EXPECT_FLOAT_EQ(PlaceInList(reached, total, room), place) << reached << " of " << total;
}

}    // namespace
