/*
 * Plays the club supporters' event against a test server: a player signs in, fetches the event and
 * spends points on matches, and the tests compare the answers with the client's Work data. The
 * helpers read Work anew at each call, so after a command they show what its answer has changed.
 * The event has to be fetched before a match is looked up, and moving the server's clock brings
 * the play-offs.
 */
#include "client/net/commands/Mode.h"
#include "client/profile/clubsupporters/ClubSupportersTopMatchDataObj.h"
#include "client/workdata/nodes/Roots.h"
#include "tests/support/Friend.h"
#include "tests/support/WithServer.h"

namespace {

using Qm::WorkData::Work;
using namespace Qm::Net::Mode::ClubSupporters;

TEST(YellLimit, TellsHoursAndMinutes) {
    // Seconds are cut off, not rounded: 5000 is 1 hour, 23 minutes and 20 seconds. Hours may grow
    // beyond two digits, and 0 gives the text for closed.
    const std::pair<std::uint32_t, const char*> cases[] = {{0, "受付終了"}, {59, "あと00:00"}, {5000, "あと01:23"}, {360'000, "あと100:00"}};
    for (auto [seconds, text] : cases) EXPECT_EQ(ClubSupportersTopMatchDataObj::makeYellLimitString(seconds), text);
}

struct ClubSupporters : WithServer {
    static auto event() { return Work::Mode().ClubSupporters(); }
    // Gives the side of the player's own club. Side 1 is taken whenever side 0 is not that club,
    // without a look at its number.
    static auto team(std::uint32_t matchId) {
        const auto teams = event().MatchList()[matchId].TeamDatas();
        return teams[teams[0].ClubId() == event().EntryClubId() ? 0 : 1];
    }
    std::vector<std::uint32_t> openMatches() {
        std::vector<std::uint32_t> ids;
        for (auto match : event().MatchList()) if (match.YellLimitSec()) ids.push_back(match.MatchId());
        return ids;
    }
    // True means that the server reported no error. A match that has begun gives true as well,
    // though no points are spent.
    bool yell(std::uint32_t match, std::uint32_t points) { return !Send(DoYellToClub{.MatchId = int(match), .YellNum = int(points)}, false).HasError; }
};

TEST_F(ClubSupporters, YellsMakeTheClubStronger) {
    SignIn();
    EXPECT_FALSE(Send(GetEventData{}).HasError);
    const std::uint32_t points = event().YellFlagPt(), match = openMatches().at(0), level = team(match).YellLevel(), effect = team(match).YellEffect();
    ASSERT_GE(points, 20u);
    for (auto each : event().MatchList()) EXPECT_EQ(team(each.MatchId()).UserName(), "FCブレンロ") << "in each match";
    EXPECT_FALSE(yell(match, points + 1));
    EXPECT_FALSE(yell(match, 0));
    EXPECT_FALSE(yell(1, 1)) << "there is no such match";
    EXPECT_EQ(event().YellFlagPt(), points);

    // Keeps one point back for the try on a match that has begun, further down.
    EXPECT_TRUE(yell(match, points - 1));
    EXPECT_EQ(event().YellFlagPt(), 1u);
    // Spending does not lower the total.
    EXPECT_EQ(event().TotalYellFlagPt(), points);
    const auto result = Work::Result().Mode().ClubSupporters().SendYellInfo();
    EXPECT_FALSE(result.IsSendYellFaild());
    EXPECT_EQ(result.UserYellNum(), points - 1);
    EXPECT_EQ(std::pair(team(match).YellLevel(), team(match).YellEffect()), std::pair(result.YellLevel(), result.YellLevelBuff()));
    EXPECT_GE(team(match).YellLevel(), level);
    EXPECT_GE(team(match).YellEffect(), effect);

    DateTime now = Qm::HxTime::GetNowJST();
    Friend mate{server, now};
    for (auto command : {"mode.home.GetHomeData", "mode.clubsupporters.GetEventData"}) mate.Send(command);
    const auto seen = mate.Mode()["ClubSupporters.MatchList"][match]["TeamDatas"];
    for (std::uint32_t side : {0, 1}) EXPECT_EQ(seen[side]["YellLevel"].Number(), event().MatchList()[match].TeamDatas()[side].YellLevel()) << "also for other players";

    const std::uint32_t first = (*event().MatchList().begin()).MatchId();
    EXPECT_TRUE(yell(first, 1)) << "a match that has begun is no error";
    EXPECT_TRUE(Work::Result().Mode().ClubSupporters().SendYellInfo().IsSendYellFaild());
    EXPECT_EQ(event().YellFlagPt(), 1u);
}

TEST_F(ClubSupporters, AutomaticYellsGoToTheNextMatch) {
    SignIn();
    EXPECT_FALSE(Send(InitAutoYell{.IsAutoYell = true}).HasError);
    EXPECT_TRUE(event().IsAutoYell());
    // The points are spent at once, while the total still tells that there were some.
    EXPECT_EQ(event().YellFlagPt(), 0u);
    EXPECT_GT(event().TotalYellFlagPt(), 0u);
}

// League matches keep their places in the list when play-offs come, whose matchdays count from 1 again.
TEST_F(ClubSupporters, TheBestOfTheLeaguePlayOn) {
    SignIn();
    EXPECT_FALSE(Send(GetEventData{}).HasError);
    EXPECT_EQ(event().MatchList().Count(), 34u);
    EXPECT_FALSE(event().IsPlayoff());
    server.SetClock(DateTime(2018, 9, 16, 22));
    EXPECT_FALSE(Send(GetEventData{}).HasError);
    // Index 33 is the 34th and last league match, so it holds the final rank. Ranks up to 4 get
    // two more matches, 34 + 2 = 36; the test accepts either outcome.
    const auto last = team(event().MatchList().GetKeys().at(33));
    EXPECT_EQ(event().IsPlayoff(), last.Rank() <= 4) << last.Rank();
    EXPECT_EQ(event().MatchList().Count(), last.Rank() <= 4 ? 36u : 34u);
}

}    // namespace
