// The matches of a cup that can be seen again, from the first hour on.
#include "tests/standin/server/RichPlayer.h"

namespace {

struct CupReplays : RichPlayer {
    CupReplays() : RichPlayer({.MatchSetting = 10, .Competitions = {{"tm2", 0}}}) {}       // matches of twenty seconds
};

}    // namespace

TEST_F(CupReplays, TellThePlacesOfBothSides) {
    for (int cup = 0; cup < 4; ++cup) {
        now = engine::DateTime(2026, 4, 1 + 7 * cup, 9);           // the first period has begun an hour ago
        const Value matches = send("mode.tm2.GetReplaySummaryList")["Mode.Tm2.GetReplaySummaryList.NewReplaySummaryList"];
        ASSERT_EQ(matches.Table().size(), 2u);
        for (auto index : {"1", "2"})
            for (auto side : {"HomeUser", "AwayUser"}) EXPECT_GT(matches[index][side]["TmRank"].Number(), 0) << "cup " << cup + 1;
        const std::int64_t home = matches["1.HomeUser.TmRank"].Number(), id = matches["1.MatchReplayId"].Number();
        EXPECT_EQ(send("mode.tm2.ReplayMatch", {{"MatchReplayId", id}})["StartMatch.HomeTeam.Mode.Tm2.Rank"].Number(), home);
    }
}
