// What the server plays by its clock: the match AI computes it in a program of its own, beside the tests.
#include "client/match/setup/ComputeResult.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/data/Json.h"
#include "standin/server/Competition.h"
#include "standin/server/LeagueReplies.h"
#include "standin/server/OtherUsers.h"
#include "standin/server/Teams.h"
#include "tests/client/master/MasterTables.h"
#include "tests/client/match/Motions.h"
#include "tests/standin/server/RichPlayer.h"

#include <fstream>
#include <thread>

using namespace standin;
using CSDEF::MATCH::TYPE;

namespace {

constexpr double HOUR = 3600, DAY = 24 * HOUR;

// `begin` keeps the time at which the fixture was made, while goToDay moves `now`; days are
// counted from there. `asked` holds the call of the latest league, which the tests also pass to
// WatchMatch, TellCards and ComputeMatches.
struct Competitions : RichPlayer {
    const engine::DateTime begin = now;
    const std::uint64_t self = std::uint64_t(user["UserId"].Number());
    std::optional<Call> asked;

    // Everybody meets everybody twice, one match a day.
    Competition league(std::size_t users, std::int64_t id = 1) {
        // The size is 1 when the first other user is added, so four users are the player and
        // FIRST_ID + 1 to FIRST_ID + 3.
        std::vector<std::uint64_t> all{self};
        while (all.size() < users) all.push_back(OtherUser::FIRST_ID + all.size());
        // Everybody has users - 1 opponents, each met twice: 4 users need 6 days, 20 need 38.
        std::vector<engine::DateTime> days;
        while (days.size() < 2 * (users - 1)) days.push_back(begin.AddSeconds(double(days.size()) * DAY));
        // Replaces the call of the league before. Results are noted under the id, so a league made
        // again with the same id finds what was already played.
        asked.emplace(call());
        return {*asked, {.Match = {.Type = TYPE::LEAGUE, .Id = id, .Setting = 11}, .Sections = EachMeetsEach(all, days)}};
    }
    // Takes fractions and negative days: 0.01 is 864 seconds after the start of a day, and -0.1 is
    // before the season.
    void goToDay(double day) { now = begin.AddSeconds(day * DAY); }
};

// Goals and Ep of both sides, in the order of the schedule, so that two seasons can be compared as
// a whole.
std::vector<std::array<int, 4>> scoresOf(const Competition& league) {
    std::vector<std::array<int, 4>> scores;
    for (auto& section : league.Sections())
        for (auto& match : section.Matches) scores.push_back({match.Goals[0], match.Goals[1], match.Ep[0], match.Ep[1]});
    return scores;
}

}    // namespace

TEST_F(Competitions, NobodyIsAwayForLong) {
    constexpr int LONGEST = 3;
    for (const std::size_t users : {4, 10, 20}) {
        const Competition season = league(users);
        std::map<std::uint64_t, std::pair<bool, int>> rows;    // who was the guest last, and for how many matches it has been so
        for (auto& section : season.Sections())
            for (auto& match : section.Matches)
                for (const auto& [user, isGuest] : {std::pair(match.Home, false), {match.Away, true}}) {
                    // A new user starts with {false, 0}, so his first match counts 1 whether he is
                    // at home or away. Away, away, home then gives 1, 2, 1. Rows of home matches
                    // are limited as well.
                    auto& [before, count] = rows[user];
                    count = isGuest == before ? count + 1 : 1;
                    before = isGuest;
                    ASSERT_LE(count, LONGEST) << users << " users, " << user;
                }
        EXPECT_EQ(rows.size(), users);
    }
}

TEST_F(Competitions, ASeasonOfTwentyEndsWithARightTable) {
    // Day 100 is long after the last of the 38 sections, so the whole season is computed at once.
    goToDay(100);
    const Competition season = league(20);
    ASSERT_EQ(season.SectionsOver(), 38);
    EXPECT_FALSE(season.IsInPlay());
    std::map<std::uint64_t, std::array<int, 4>> expected;          // points, difference, goals, matches at home
    // The pairs are ordered, home first, so both matches of two users count separately: 20 * 19 =
    // 380.
    std::set<std::pair<std::uint64_t, std::uint64_t>> met;
    int goals = 0;
    for (auto& section : season.Sections()) {
        // The binding names all members of a match, so it has to be changed along with them.
        for (auto& [home, away, scored, ep] : section.Matches) {
            const int lead = scored[0] - scored[1];
            const auto add = [&](std::uint64_t id, int by, int count, int isHome) {
                auto& sum = expected[id];
                // A win brings 3 points, a draw 1 through the comparison, a defeat 0. After a 2:1
                // the home side gets +3, +1, +2, +1 and the guest 0, -1, +1, 0.
                sum = {sum[0] + (by > 0 ? 3 : by == 0), sum[1] + by, sum[2] + count, sum[3] + isHome};
            };
            add(home, lead, scored[0], 1), add(away, -lead, scored[1], 0);
            met.emplace(home, away);
            goals += scored[0] + scored[1];
        }
    }
    EXPECT_EQ(met.size(), 380u);
    const auto table = season.TableAfter(38);
    ASSERT_EQ(table.size(), 20u);
    for (std::size_t place = 0; place < table.size(); ++place) {
        const auto& row = table[place];
        const auto& [points, difference, scored, homes] = expected[row.User];
        EXPECT_EQ(row.Rank, int(place) + 1);
        EXPECT_EQ(std::tuple(row.Points(), row.GoalsFor - row.GoalsAgainst, row.GoalsFor, row.Wins + row.Draws + row.Losses), std::tuple(points, difference, scored, 38));
        EXPECT_EQ(homes, 19);
        // Points come first and the goal difference decides between equals; the tuples compare in
        // that order.
        if (place) EXPECT_GE(std::tuple(table[place - 1].Points(), expected[table[place - 1].User][1]), std::tuple(points, difference));
    }
    // What remains after taking away the goals of all cards are those without a scorer. Less than
    // 0 would mean that cards were credited with more goals than were scored.
    for (const CardRecord& card : season.Cards()) goals -= card.Goals;
    EXPECT_TRUE(goals >= 0 && goals < 20) << goals << " goals are nobody's; own goals are rare";
    EXPECT_GT(table.front().Points(), table.back().Points() + 20) << "it makes no difference who plays";
}

// Also where the player had another team by then.
TEST_F(Competitions, ReplaysEndWithTheScoresInTheList) {
    MasterTables::UseAllOfTheGame();
    const auto motions = Motions::Open("qm/ma/mama")->Load<match::ai::MatchAIAnimationDB>("AnimDB");
    league(6);
    std::vector<std::int64_t> captains;
    for (int day = 0; day < 10; ++day) {
        // Shortly after each kick-off the teams are noted, and only then is the deck changed. A
        // replay has to show the captain from before the change.
        goToDay(day + 0.01);
        NoteTeams(call());                                 // the match has begun
        captains.push_back(user["Decks.1.Pos9UserCardId"].Number());
        const Value deck = user["Decks.1"], card = user["Cards"][std::uint64_t(captains.back())];
        // Days 0, 3, 6 and 9 raise the captain's level; days 1, 4 and 7 put the card from place 2,
        // 5 or 8 of the second deck in his place. On the other days all stays as it was.
        if (day % 3 == 0) card["Level"] += 1;
        if (day % 3 == 1) deck["Pos9UserCardId"] = user["Decks.2"]["Pos" + std::to_string(1 + day) + "UserCardId"].Number();
    }
    goToDay(20);
    Competition season = league(6);
    int others = 0;
    for (int section = 1; section <= season.SectionsOver(); ++section) {
        std::size_t no = 0;
        for (auto& match : season.Sections()[std::size_t(section - 1)].Matches) {
            // `no` runs along with the matches, because StrengthsOf takes the position within the
            // section and not a user.
            const auto strengths = season.StrengthsOf(section, no++);
            const MatchPlan replay = season.Replay(section, match.Away);
            // Emptied first, so that nothing of the replay before is taken for part of this one.
            reply = {};
            WatchMatch(*asked, replay);
            const Value told = Value(reply)["Result"];
            // The player's own 10 matches are all replayed, of the 20 others every fourth, which
            // makes 15 replays.
            if (match.Home == self || match.Away == self)
                EXPECT_EQ(told[match.Home == self ? "StartMatch.HomeTeam" : "StartMatch.AwayTeam"]["Cards.9.Card.UserCardId"].Number(), captains[std::size_t(section - 1)]);
            else if (++others % 4) continue;
            // From here on the client computes the match from what it was told. Its goals and
            // strengths must be those the server has in its list.
            Qm::WorkData::Work::Import(Data::Table{{"Systems", server.Systems(now)}, {"Result", told.Table()}});
            const auto shown = MatchDataManager::ComputeResult(Qm::WorkData::Work::Result().StartMatch(), *motions);
            ASSERT_TRUE(shown);
            for (std::size_t side = 0; side < 2; ++side) {
                EXPECT_EQ(int(shown->teamResultInfo[side].teamStats.uScore), match.Goals[side]) << "section " << section;
                EXPECT_EQ(int(shown->paramTotals[side]), strengths[side]) << "section " << section;
            }
        }
    }
    EXPECT_EQ(season.SectionsOver(), 10);
    // The master data is shared by the whole process, so it is cleared for the tests that follow.
    Qm::MasterDataContainer::Clear();
}

TEST_F(Competitions, GoOnWhereTheyWereInterrupted) {
    goToDay(100);
    const auto expected = scoresOf(league(4, 2));
    // The thread below kills the first child it finds, which must not be the program of the league
    // before.
    asked.reset();                                         // its program goes with it
    {
        // The thread is joined at the end of the block. Its loop ends only when there is a child,
        // so the league made inside has to start one.
        std::jthread killer([] {
            // Linux lists here the children started by the main thread. As long as there are none,
            // reading fails, `child` stays 0 and the loop goes on.
            const std::string children = "/proc/self/task/" + std::to_string(getpid()) + "/children";
            for (pid_t child = 0; !child;)
                if (std::ifstream(children) >> child) kill(child, SIGKILL);
        });
        const Competition interrupted = league(4, 3);
        EXPECT_LT(interrupted.SectionsOver(), 6);
        // Although day 100 is long past the season, the sections without results count as not over
        // yet.
        EXPECT_TRUE(interrupted.IsInPlay());
    }
    // The same id once more: it now reaches all 2 * 3 sections.
    EXPECT_EQ(league(4, 3).SectionsOver(), 6);
    // Without notes the season is computed from the beginning, and it must come out the same.
    player.Notes = {};                                     // all is forgotten
    EXPECT_EQ(scoresOf(league(4, 2)), expected);
}

// An earlier one played other matches: here it's those of another season.
TEST_F(Competitions, KeepTheirResultsWhenTheGameIsRenewed) {
    goToDay(2.5);
    league(6, 2);
    league(6);
    const Value notes = Value(player.Notes)["Competitions.LEAGUE"];
    const Data::Table known = notes["2.Scores"].Table();
    // If both seasons had the same scores, exchanging them would prove nothing.
    ASSERT_NE(engine::ToJson(known), engine::ToJson(notes["1.Scores"].Table()));
    // Season 1 now has scores that its own matches wouldn't give, marked as those of another game.
    // They must survive when the remaining sections are played.
    notes["1.Scores"] = known;
    notes["1.Game"] = "an earlier one";
    goToDay(20);
    Competition season = league(6);
    EXPECT_EQ(season.SectionsOver(), 10);
    int likeThen = 0;
    for (auto& [name, ignored] : known) {
        EXPECT_EQ(notes["1.Scores"][name].Numbers(), notes["2.Scores"][name].Numbers());
        // The scores are noted under the number of their section.
        const int section = std::stoi(name);
        const auto& goals = season.MatchOf(section, self)->Goals;
        const Data::Table match = MatchReply(*asked, season.Replay(section, self));
        const auto results = ComputeMatches(*asked, std::vector{match});
        ASSERT_EQ(results.size(), 1u);
        // Adds 1 when the replay, computed anew, ends with the noted goals of both sides. One that
        // doesn't is tolerated below.
        likeThen += results.at(0).Teams[0].Goals == goals[0] && results.at(0).Teams[1].Goals == goals[1];
    }
    EXPECT_GE(likeThen, int(known.size()) - 1) << "their replays end as they did, but for rare scores";
}

TEST_F(Competitions, KnowWhatIsOverAndWhatIsRunning) {
    // A match is over before the next day begins. At 1 the first has ended and the second has just
    // started; at 2.9 three are over and the fourth starts at 3.
    struct { double day; int over; bool isInPlay; } const CASES[] = {{-0.1, 0, false}, {0.01, 0, true}, {0.5, 1, false}, {1, 1, true}, {2.9, 3, false}, {5.5, 6, false}};
    for (auto& [day, over, isInPlay] : CASES) {
        goToDay(day);
        Competition season = league(4);
        EXPECT_EQ(std::pair(season.SectionsOver(), season.IsInPlay()), std::pair(over, isInPlay)) << day;
        // The next section can't be replayed, whether it is running, still to come or, after the
        // sixth, doesn't exist.
        EXPECT_THROW(season.Replay(over + 1, self), Refusal);
        int played = 0;
        for (auto& row : season.TableAfter(6)) played += row.Wins + row.Draws + row.Losses;
        // Each section has two matches, and each of them counts for two users: 4 entries.
        EXPECT_EQ(played, over * 4);
    }
    Competition season = league(4);
    // The second table is for the player and one other: the last of the table or, if that is the
    // player himself, the first.
    const auto table = season.TableAfter(6), division = season.TableAfter(6, {self, table[3].User == self ? table[0].User : table[3].User});
    ASSERT_EQ(division.size(), 2u);
    EXPECT_EQ(division[0].Wins + division[0].Draws + division[0].Losses, 2) << "only those within it count";
    // The clock still stands at day 5.5, so a section added for day 6 doesn't count as over.
    season.Add({{begin.AddSeconds(6 * DAY), {{table[0].User, table[1].User}}}});
    EXPECT_EQ(season.SectionsOver(), 6);
    goToDay(7);
    Competition late = league(4);
    // Added once more, because `late` is a new league and starts with the six sections of its
    // schedule.
    late.Add({{begin.AddSeconds(6 * DAY), {{table[0].User, table[1].User}}}});
    EXPECT_EQ(late.SectionsOver(), 7);
    EXPECT_GT(late.MatchOf(7, table[0].User)->Ep[0], 0);
    EXPECT_EQ(late.MatchOf(7, table[2].User), nullptr);
}

// Those of a grand prix have rewards down to the last place that is told.
TEST_F(Competitions, RankAllCardsThatShareAPlace) {
    Competition season = league(4);
    const Value cards = Value(player.Notes)["Competitions.LEAGUE.1.Cards"];
    for (std::int64_t no = 0; no < 36; ++no) {             // of two teams
        // The first 18 cards belong to one user, the rest to the next. 12 of them have 3 goals, 15
        // have 2 and 9 have 1, which gives the ranks 1, 13 and 28.
        const std::int64_t owner = std::int64_t(OtherUser::FIRST_ID) + no / 18, goals = no < 12 ? 3 : no < 27 ? 2 : 1;
        cards[std::uint64_t(owner * 100 + no % 18 + 1)] = engine::Write(std::vector{owner, goals, std::int64_t(), no});
    }
    Data told = TellCards(*asked, season, CSDEF::LEAGUE::CARD_RANKING_CAT::SCORER);
    // 12 + 15 = 27: the second group is told to its end, though it shares rank 13, and the group
    // at rank 28 is left out.
    EXPECT_EQ(told.As<Data::Table>().size(), 27u);
    EXPECT_EQ(std::pair(Value(told)["27.Rank"].Number(), Value(told)["27.TotalGoal"].Number()), std::pair(std::int64_t(13), std::int64_t(2)));
}
