/*
 * Checks that the logs of matches outlast the object that wrote them, by keeping some, closing it
 * and opening the same folder again. Ids run on through all players and kinds, while the last ones
 * are asked for by player and kind.
 */
#include "standin/server/MatchLogs.h"
#include "tests/support/DataFolder.h"

using standin::MatchLogs;

TEST(MatchLogs, TheLastOnesOfAPlayerAndAKindOutlastTheServer) {
    const DataFolder folder;
    const auto numbers = [](const MatchLogs& logs, std::int64_t user, std::int64_t kind) {
        std::vector<std::int64_t> ids;
        for (auto& entry : logs.Last(user, kind, 5)) ids.push_back(entry.LogId);
        return ids;
    };
    {
        MatchLogs logs(folder.path / "matches");
        for (int i = 0; i < 7; ++i) logs.Keep({.UserId = 1, .MatchCategoryId = 20, .StartMatchConf = "{}"});
        logs.Keep({.UserId = 1, .MatchCategoryId = 1});
        logs.Keep({.UserId = 2, .MatchCategoryId = 20});
    }
    MatchLogs logs(folder.path / "matches");
    // Seven logs took the ids 1 to 7, the other kind 8 and the other player 9. Five are asked for,
    // newest first.
    EXPECT_EQ(numbers(logs, 1, 20), (std::vector<std::int64_t>{7, 6, 5, 4, 3}));
    EXPECT_EQ(numbers(logs, 2, 20), std::vector<std::int64_t>{9});
    ASSERT_TRUE(logs.Find(4));
    EXPECT_EQ(logs.Find(4)->StartMatchConf, "{}");
    EXPECT_FALSE(logs.Find(10));
    // The new ones get 10 to 109, so exactly these hundred are left and 9 is the first to be gone.
    for (int i = 0; i < 100; ++i) logs.Keep({.UserId = 3});
    EXPECT_FALSE(logs.Find(9)) << "a hundred stay";
    EXPECT_TRUE(logs.Find(109));
}
