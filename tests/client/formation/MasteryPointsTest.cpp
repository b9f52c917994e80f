/*
 * Checks that taps add points to a skill up to level 5 or until none are left, and that one more
 * tap takes all its added points back.
 */
#include "client/formation/MasteryPoints.h"

#include <gtest/gtest.h>

TEST(MasteryPoints, TapsGoUpToTheHighestLevelAndBack) {
    MasteryPoints points{.fixed = {1, 4, 5}, .rest = 3};
    for (std::uint32_t added : {1, 2, 3}) {
        EXPECT_TRUE(points.Tap(0));
        EXPECT_EQ(points.added[0], added);
    }
    EXPECT_EQ(points.Left(), 0);
    EXPECT_FALSE(points.Tap(1));                       // no points are left
    EXPECT_TRUE(points.Tap(0));                        // takes them back
    EXPECT_EQ(points.Left(), 3);
    // One point lifts level 4 to 5, and the second tap resets it. The third skill has 5 already,
    // so it can't be tapped.
    EXPECT_TRUE(points.Tap(1));
    EXPECT_TRUE(points.Tap(1));
    EXPECT_EQ(points.added[1], 0);                     // the highest level was reached
    EXPECT_FALSE(points.Tap(2));
}
