// How points lead up the ladder, and what its meter shows of them.
#include "client/modes/vs/Stadiums.h"
#include "client/modes/vs/VsRewards.h"
#include "tests/client/master/MasterTables.h"

using namespace Stadiums;

namespace {

// Points are sent up a ladder of two ranks with two levels each, and the route is compared as
// text. way turns the stretches that Climb returns into one line, and meter does the same for the
// ten parts that ColorOf paints. The remaining tests check plain arithmetic, the worth of scarves
// and the scroll position of a list, and need no tables.
struct Ladder : MasterTables {
    void SetUp() override {
        MasterTables::SetUp();
        use("MasterVsStadiumRankLv", "id\tvs_stadium_rank\tvs_stadium_lv\tnext_ap\n1\t1\t1\t100\n2\t1\t2\t200\n3\t2\t1\t300\n4\t2\t2\t300\n");
    }
    // "1-1:40>100^ 1-2:0>60", with ^ before a level, * before a rank and ! at the top.
    static std::string way(Standing from, std::uint32_t points) {
        std::string all;
        for (auto& stretch : Climb(from, points))
            all += (all.empty() ? "" : " ") + std::to_string(stretch.from.rank) + "-" + std::to_string(stretch.from.level) + ":" + std::to_string(stretch.from.ap) + ">" +
                   std::to_string(stretch.to) + std::string(1, " ^*!"[int(stretch.end)]);
        return all;
    }
};

TEST_F(Ladder, PointsLeadFromLevelToLevelAndStopAtTheTop) {
    EXPECT_EQ(way({1, 1, 40}, 59), "1-1:40>99 ");
    // Exactly 60 points fill level 1-1, and a stretch from 0 to 0 on the next level still follows.
    EXPECT_EQ(way({1, 1, 40}, 60), "1-1:40>100^ 1-2:0>0 ");
    // 60, 200 and 300 points fill three levels, which leaves 1 of the 561 for level 2-2.
    EXPECT_EQ(way({1, 1, 40}, 561), "1-1:40>100^ 1-2:0>200* 2-1:0>300^ 2-2:0>1 ");
    EXPECT_EQ(way({2, 2, 200}, 4'000'000'000), "2-2:200>300!");
    EXPECT_EQ(way({2, 2, 300}, 5), "2-2:300>300!") << "it was full";
    // Without a row there is no limit to reach, so the points are simply added: 3 and 5 make 8.
    EXPECT_EQ(way({7, 1, 3}, 5), "7-1:3>8 ") << "a rank that the tables don't know";
}

std::string meter(std::uint32_t nextAp, std::uint32_t ap) {
    std::string all;
    for (int part = 0; part < 10; ++part) all += "0123456789X"[ColorOf(nextAp, ap, part)];
    return all;
}

TEST(LadderMeter, GoesThroughItsColoursPartByPart) {
    const struct { std::uint32_t nextAp, ap; const char* parts; } CASES[]{
        {1000, 0, "0000000000"}, {1000, 1, "1000000000"}, {1000, 100, "X000000000"}, {1000, 101, "X100000000"}, {1000, 250, "XX50000000"}, {1000, 1000, "XXXXXXXXXX"},
        {1000, 4'000'000'000, "XXXXXXXXXX"}, {0, 0, "0000000000"}, {0, 1, "XXXXXXXXXX"}, {50, 3, "6000000000"}, {50, 50, "XXXXXXXXXX"}, {155, 154, "XXXXXXXXXX"}, {3, 1, "XXX4000000"}};
    for (auto& [nextAp, ap, parts] : CASES) EXPECT_EQ(meter(nextAp, ap), parts) << ap << " of " << nextAp;
}

TEST(LadderRules, ScarvesCountInWholeHundreds) {
    // Scarves add whole multiples of the base worth: 250 percent counts as 2, so 30 becomes 30 + 2
    // * 30 = 90, while 50 percent adds nothing.
    const struct { std::uint32_t scarves, rate, worth; } CASES[]{{0, 100, 30}, {1, 50, 30}, {1, 100, 60}, {1, 150, 60}, {1, 250, 90}};
    for (auto& [scarves, rate, worth] : CASES) EXPECT_EQ(WorthOf(30, scarves, rate), worth) << rate;
}

TEST(LadderRules, ListsOpenWithTheirRowInTheMiddle) {
    // Place 1 is the top and 0 the bottom. A middle of 500 puts the view's edge at 300 of the 600
    // that can be scrolled, hence 0.5. Rows near an end are clamped, and a list that fits its view
    // stays at 1.
    const struct { float middle, list, view, place; } CASES[]{{500, 1000, 400, 0.5f}, {50, 1000, 400, 1}, {980, 1000, 400, 0}, {200, 400, 400, 1}, {100, 200, 400, 1}};
    for (auto& [middle, list, view, place] : CASES) EXPECT_FLOAT_EQ(VsRewards::PlaceToSee(middle, list, view), place) << middle << " in " << list;
}

}    // namespace
