/*
 * Checks small helpers for numbers, random draws and texts, mostly at the edges of their ranges.
 * Draws are compared by frequency or after sorting, since their order is left to chance.
 */
#include "client/framework/util/Draws.h"
#include "client/framework/util/Numbers.h"
#include "client/framework/util/Texts.h"

#include <map>

namespace Qm::Util {

TEST(Numbers, StayInTheirRange) {
    // Stops at 0 where the unsigned difference would wrap around.
    EXPECT_EQ(USub(3u, 5), 0u);
    EXPECT_EQ(USub(7ull, 5), 2u);
    EXPECT_TRUE(IsZeroValue(-0.000009f));
    EXPECT_FALSE(IsZeroValue(0.00001f));
    // The sum itself would not fit the type, yet it has to be told as too large. Below, 7 + 4 is
    // over 10, while 7 + 3 just reaches it and is allowed.
    EXPECT_TRUE(IsOverflowValue(INT64_MAX, 1, INT64_MAX));
    EXPECT_TRUE(IsOverflowValue(7, 4, 10));
    EXPECT_FALSE(IsOverflowValue(7, 3, 10));

    // Halves go to the even neighbour: 1 + 0.5 * 3 = 2.5 gives 2, 1 + 0.5 * 5 = 3.5 gives 4. Rates
    // outside 0 to 1 are held at the ends, and the range may run downwards.
    const struct { double rate; int from, to, value; } CASES[] = {{0.5, 1, 4, 2}, {0.5, 1, 6, 4}, {-0.1, 1, 6, 1}, {1.2, 1, 6, 6}, {0.5, -2, -3, -2}};
    for (auto& [rate, from, to, value] : CASES) EXPECT_EQ(Lerp(rate, from, to), value) << rate << from << to;
    EXPECT_EQ(Lerp(0.25, 1.f, 2.f), 1.25f);
}

TEST(Numbers, FallIntoDigits) {
    // Digits come units first. Unused places get -1, or 0 if zeros are wanted; a number with too
    // many digits becomes all nines, and 0 keeps one digit even with no places.
    const struct { std::uint32_t number; int places; bool zeros; std::vector<int> digits; } CASES[] = {
        {123, 5, false, {3, 2, 1, -1, -1}}, {123, 5, true, {3, 2, 1, 0, 0}}, {123456, 3, false, {9, 9, 9}},
        {0, 3, false, {0, -1, -1}}, {0, 0, true, {0}}, {4294967295, 10, false, {5, 9, 2, 7, 6, 9, 4, 9, 2, 4}}};
    for (auto& [number, places, zeros, digits] : CASES) EXPECT_EQ(DecimalDecompose(number, places, zeros), digits) << number;
}

TEST(Draws, FollowTheWeights) {
    std::map<int, int> drawn;
    // Each item is its own weight. Weights of 0 and below are not drawn, so 3 and 5 share the 8000
    // draws, and 3 gets 3/8 of them, about 3000.
    for (const int item : Lottery(std::vector{3, -2, 0, 5}, std::identity(), 8000)) ++drawn[item];
    EXPECT_EQ(drawn.size(), 2u);
    EXPECT_NEAR(drawn[3], 3000, 300);
    EXPECT_TRUE(Lottery(std::vector{0, 0}, std::identity(), 3).empty());
    // With a count, no weight at all gives an empty list; without one an item must be returned, so
    // it throws.
    EXPECT_ANY_THROW(Lottery(std::vector{0, 0}, std::identity()));
    // The sum of the weights would pass the range of int.
    EXPECT_ANY_THROW(Lottery(std::vector{INT32_MAX, 1}, std::identity(), 1));

    std::vector<int> shuffled = Shuffle(std::vector{1, 2, 3, 4, 5});
    std::ranges::sort(shuffled);
    EXPECT_EQ(shuffled, (std::vector{1, 2, 3, 4, 5}));
}

TEST(Draws, PiecesHoldAllItems) {
    using Pieces = std::vector<std::vector<int>>;
    EXPECT_EQ(TakePer(std::vector{1, 2, 3, 4, 5, 6, 7}, 3), (Pieces{{1, 2, 3}, {4, 5, 6}, {7}}));
    EXPECT_EQ(TakePer(std::vector{1, 2}, 2), (Pieces{{1, 2}}));
    EXPECT_EQ(TakePer(std::vector<int>(), 2), Pieces());
    // A piece size of 0 throws even when there is nothing to cut.
    EXPECT_ANY_THROW(TakePer(std::vector<int>(), 0));
}

TEST(Texts, TellTheRestOfTheTime) {
    const std::vector<std::string> texts{"{0}m", "{0}h", "{0}d"};
    // Seconds are rounded up to whole ones, then divided downwards: 59 stays 0m, 59.001 becomes 60
    // and so 1m. Hours run until 48 are full, days stop at 99, and a time already past counts as
    // 0.
    const std::pair<double, const char*> CASES[] = {{-5, "0m"}, {59, "0m"}, {59.001, "1m"}, {59 * 60 + 59, "59m"},
        {59 * 60 + 59.001, "1h"}, {48 * 3600 - 1, "47h"}, {48 * 3600, "2d"}, {150 * 86400, "99d"}};
    for (auto& [seconds, text] : CASES) EXPECT_EQ(GetRestTimeString(seconds, texts), text) << seconds;
    const DateTime end(2018, 9, 3);
    EXPECT_EQ(GetRestTimeString(end, end, texts), "");
    EXPECT_EQ(GetRestTimeString(end.AddSeconds(-60.5), end, texts), "1m");

    // Both ends belong to the period.
    EXPECT_EQ(ComparePeriod(end, end, end), 0);
    EXPECT_EQ(ComparePeriod(end.AddSeconds(-1), end, end), -1);
    EXPECT_EQ(ComparePeriod(end.AddSeconds(1), end, end), 1);
    EXPECT_EQ(GetDateString(end), "2018/9/3");
}

TEST(Texts, AreCountedAndCut) {
    EXPECT_EQ(GetLineNum(""), 0);
    EXPECT_EQ(GetLineNum("a\n"), 2);
    // The length counts letters, not bytes, and the dots take one of them: 4 leaves three letters,
    // 1 leaves none. A length of 0 means no limit.
    EXPECT_EQ(CutText("あいうえお", 4), "あいう･･･");
    EXPECT_EQ(CutText("あいうえお", 1), "･･･");
    for (const int length : {0, 5, 9}) EXPECT_EQ(CutText("あいうえお", length), "あいうえお");
}

}    // namespace Qm::Util
