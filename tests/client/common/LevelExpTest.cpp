/*
 * Runs LevelExpManager over a table of three levels: each case sets the points held before and the
 * gain, calls Calculate, and only then reads levels, range and gauge rate.
 */
#include "client/common/LevelExpManager.h"

#include <gtest/gtest.h>

namespace {

TEST(LevelExp, GaugeLeadsToTheNextLevelAndStaysFullAtTheHighest) {
    struct Case { std::uint64_t before, add; std::uint32_t levelBefore, levelAfter, levelNext; std::uint64_t min, max, now; float gauge; };
    // 50 + 120 is 170, which is level 2, so the gauge is (170 - 100) / (250 - 100). At level 3
    // levelNext stays 3, the range stays 100 to 250, and expNow is capped at 250.
    const Case cases[] = {
        {50, 120, 1, 2, 3, 100, 250, 170, 70 / 150.f}, {240, 1000, 2, 3, 3, 100, 250, 250, 1}, {900, 5, 3, 3, 3, 100, 250, 250, 1},
        {0, 0, 1, 1, 2, 0, 100, 0, 0},                 {100, 0, 2, 2, 3, 100, 250, 100, 0}};
    for (auto& c : cases) {
        LevelExpManager exp;
        exp.SetLevelExpInfo(c.before, c.add, {{1, 0}, {2, 100}, {3, 250}});
        exp.Calculate();
        EXPECT_EQ(exp.levelBefore, c.levelBefore) << c.before;
        EXPECT_EQ(exp.levelAfter, c.levelAfter) << c.before;
        EXPECT_EQ(exp.levelNext, c.levelNext) << c.before;
        EXPECT_EQ(exp.expMin, c.min) << c.before;
        EXPECT_EQ(exp.expMax, c.max) << c.before;
        EXPECT_EQ(exp.expNow, c.now) << c.before;
        EXPECT_FLOAT_EQ(exp.GetExpGaugeRate(), c.gauge) << c.before;
    }
}

}    // namespace
