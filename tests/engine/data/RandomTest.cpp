/*
 * Checks that equal seeds draw equal numbers and that whole numbers exclude the upper end of their
 * range.
 */
#include "engine/data/Random.h"

#include <set>

namespace engine {

TEST(Random, StaysInRangeAndReachesItsEnds) {
    Random random(7), same(7);
    std::set<int> drawn;
    for (int i = 0; i < 200; ++i) {
        const int number = random.Next(-1, 2);
        EXPECT_EQ(same.Next(-1, 2), number);
        drawn.insert(number);
    }
    EXPECT_EQ(drawn, (std::set{-1, 0, 1}));
    // An empty range gives its start.
    EXPECT_EQ(random.Next(3, 3), 3);
    // This range is wider than an int can count.
    const int wide = random.Next(INT32_MIN, INT32_MAX);
    EXPECT_LT(wide, INT32_MAX);

    double sum = 0;
    for (int i = 0; i < 10000; ++i) {
        const float number = random.Next(2.f, 4.f);
        ASSERT_TRUE(number >= 2 && number <= 4);
        sum += number;
    }
    EXPECT_NEAR(sum / 10000, 3, 0.05);
}

}    // namespace engine
