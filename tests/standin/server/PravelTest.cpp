// The season that mirrors the real league as the server plays it. Only what is asked of it is computed: the results of its matchdays are given.
#include "client/workdata/enums/Pravel.h"
#include "standin/server/Deeds.h"
#include "standin/server/LeagueSeason.h"
#include "standin/server/OtherUsers.h"
#include "tests/standin/server/RichPlayer.h"

#include <map>
#include <set>

using namespace standin;
using CSDEF::PRAVEL::DIV;

namespace {

constexpr double DAY = 86'400;

// Lets a test play a season with results of its own choosing: they are written into the server's
// notes before it would compute them. Begin stays at the first day while now moves, so all dates
// are counted from it.
struct MirroredSeason : RichPlayer {
    const engine::DateTime begin = now;
    std::map<std::pair<int, int>, std::array<int, 2>> goals;       // of the play-offs, by section and match; all others are won by the lower club number

    MirroredSeason() : RichPlayer({.Competitions = {{"pravel", 0}}}) {}
    // Gives the part of the reply that belongs to this mode. Tests that need another part read
    // reply itself afterwards.
    Value ask(const char* command, Data::Table parameters = {}) { return send(command, std::move(parameters))["Mode.Pravel"]; }
    Value state() const { return work["Mode.Pravel.State"]; }
    // The notes that the server keeps of a season, by its number. Scores holds one entry for each
    // matchday played, and its size tells how far the season has come.
    Value kept(std::int64_t no = 1) { return Value(player.Notes)["Competitions.PRAVEL"][std::uint64_t(no)]; }

    // Plays until the evening of that day. Who has the lower number among the clubs wins.
    void playUntil(int day) {
        // Goes on after the last matchday that has scores, so it can be called again with a later
        // day. The days must be taken one by one, as the pairs of the play-offs follow from the
        // results before them.
        for (int section = int(kept()["Scores"].Table().size()) + 1; section <= day; ++section) {
            now = begin.AddSeconds((section - 1) * DAY);
            const Value matches = ask("mode.pravel.GetMatchesBySec", {{"SecsCsv", std::to_string(section)}})["GetMatchesBySec.MatchesBySecs"][std::uint64_t(section)]["MatchSchedules"];
            std::vector<int> scores;
            int index = 0;
            for (auto& [id, match] : matches.Table()) {
                // The index rises with each match of the section, given or not, and so matches the
                // second number of the key in goals.
                const auto given = goals.find({section, index++});
                const bool isHome = matches[id]["HomeClubId"].Number() < matches[id]["AwayClubId"].Number();
                // The lower number wins 2:0 at home or 0:2 away: 3 against 8 gives {2, 0}, and 8
                // against 3 gives {0, 2}.
                const std::array<int, 2> result = given == goals.end() ? std::array{2 * isHome, 2 * !isHome} : given->second;
                // Four numbers are kept for each match: the goals of the home team, those of the
                // away team, and two more that are 0 here.
                scores.insert(scores.end(), {result[0], result[1], 0, 0});
            }
            kept()["Scores"][std::uint64_t(section)] = scores;
        }
        // Half a day after the matchday began: for day 45 that is 44.5 days after the begin.
        now = begin.AddSeconds((day - 1) * DAY + DAY / 2);
    }
};

}    // namespace

// With 18 clubs each has 17 others to meet twice, which makes 34 matches; with 22 it is 21 others
// and 42 matches. The 40 clubs have 40 different leaders, and the player is one of them.
TEST_F(MirroredSeason, EachClubMeetsEachOtherOfItsDivisionTwice) {
    std::map<int, std::map<std::int64_t, int>> played;             // by division and club
    std::set<std::array<std::int64_t, 2>> met;
    std::set<std::int64_t> leaders;
    const Value base = ask("mode.pravel.GetBase");
    EXPECT_EQ(work["Mode.Pravel.Schedule.PravelId"].Number(), state()["No"].Number());
    EXPECT_EQ(work["Mode.Pravel.Base.MatchUsers"].Table().size(), 40u);
    std::string all;
    for (int section = 1; section <= 45; ++section) all += (section > 1 ? "," : "") + std::to_string(section);
    const Value sections = ask("mode.pravel.GetMatchesBySec", {{"SecsCsv", all}})["GetMatchesBySec.MatchesBySecs"];
    for (std::uint64_t section = 1; section <= 42; ++section) {
        const Value matches = sections[section]["MatchSchedules"];
        for (auto& [id, ignored] : matches.Table()) {
            const std::int64_t home = matches[id]["HomeClubId"].Number(), away = matches[id]["AwayClubId"].Number();
            for (const auto club : {home, away}) ++played[int(matches[id]["Division"].Number())][club];
            for (auto side : {"HomeUserId", "AwayUserId"}) leaders.insert(matches[id][side].Number());
            // Home and away are kept in that order, so the return match is a new pair, while the
            // same match told twice would fail.
            EXPECT_TRUE(met.insert({home, away}).second);
        }
    }
    EXPECT_EQ(leaders.size(), 40u);
    EXPECT_TRUE(leaders.contains(user["UserId"].Number()));
    ASSERT_EQ(played.size(), 2u);
    for (auto& [division, clubs] : played) {
        EXPECT_EQ(clubs.size(), division == 1 ? 18u : 22u);
        for (auto& [club, matches] : clubs) EXPECT_EQ(matches, division == 1 ? 34 : 42) << club;
    }
    const Value first = sections[std::uint64_t(43)]["MatchSchedules"];
    EXPECT_EQ(first.Table().size(), 2u);
    for (auto& [id, ignored] : first.Table()) EXPECT_EQ(first[id]["HomeClubId"].Number(), 0) << "it isn't known yet";
    EXPECT_THROW(ask("mode.pravel.GetMatchesBySec", {{"SecsCsv", "46"}}), Refusal);
    EXPECT_THROW(ask("mode.pravel.GetReplaceRanking"), Refusal) << "nothing is over yet";
}

// The third wins by a draw, the fifth away, then the fifth, and at last the sixteenth of the first division keeps his place or loses it.
TEST_F(MirroredSeason, EndsWithPlayOffsAndRewardsAndChangesDivisions) {
    // Both cases are alike up to the last match. At 1:1 the sixteenth stays, and two clubs go up
    // and two down: 4 changes. At 0:1 he swaps with the fifth as well, which makes 6.
    struct { std::array<int, 2> last; std::size_t changes; } const CASES[] = {{{1, 1}, 4}, {{0, 1}, 6}};
    const standin::Player before = player;
    for (auto& [last, changes] : CASES) {
        // Each case starts from the same player before the season, or the second would find the
        // scores of the first and play nothing.
        player = before;
        // By section and match: the third draws 0:0 with the sixth and goes on, the fifth wins 3:1
        // at the fourth, then 2:0 at the third, and so meets the sixteenth.
        goals = {{{43, 0}, {0, 0}}, {{43, 1}, {1, 3}}, {{44, 0}, {0, 2}}, {{45, 0}, last}};
        playUntil(45);
        const Value told = ask("mode.pravel.GetMatchesBySec", {{"SecsCsv", "42,43,44,45"}})["GetMatchesBySec.MatchesBySecs"];
        // Looks up a user's place in the final table of a division, which is that of matchday 34
        // for the first and 42 for the second. It gives 0 for somebody who isn't in it, so a wrong
        // pairing shows up below.
        const auto rank = [&](std::int64_t userId, int division) {
            const Value rows = told["42.RankingRecords"][std::uint64_t(division)][std::uint64_t(division == 1 ? 34 : 42)];
            for (auto& [place, row] : rows.Table())
                if (rows[place]["UserId"].Number() == userId) return int(rows[place]["Rank"].Number());
            return 0;
        };
        std::vector<std::pair<int, int>> met;
        for (std::uint64_t section = 43; section <= 45; ++section) {
            const Value matches = told[section]["MatchSchedules"];
            // In section 45 the home team comes from the first division and is looked up there;
            // all other teams of the play-offs are from the second.
            for (auto& [id, ignored] : matches.Table())
                met.push_back({rank(matches[id]["HomeUserId"].Number(), section == 45 ? 1 : 2), rank(matches[id]["AwayUserId"].Number(), 2)});
        }
        EXPECT_EQ(met, (std::vector<std::pair<int, int>>{{3, 6}, {4, 5}, {3, 5}, {16, 5}}));

        EXPECT_EQ(state()["State"].Number(), int(CSDEF::PRAVEL::STATE::FINISHED));
        EXPECT_EQ(state()["Rank"].Number(), 1) << "the first club has won all";
        EXPECT_TRUE(state()["HasReward"].Flag());
        // Copied, as the next command replaces the reply. The name hides the method kept() until
        // the end of the loop.
        Data kept = ask("mode.pravel.GetReplaceRanking")["GetReplaceRanking.ReplaceRankings"].Table();
        std::map<std::int64_t, std::int64_t> next;
        std::size_t moved = 0;
        for (auto& [id, ignored] : kept.As<Data::Table>()) {
            const Value row = Value(kept)[id];
            next[row["ClubId"].Number()] = row["NextDivision"].Number();
            moved += row["NextDivision"].Number() != row["Division"].Number();
        }
        EXPECT_EQ(std::pair(next.size(), moved), std::pair(std::size_t(40), changes));

        EXPECT_EQ(ask("mode.pravel.ReceiveReward")["ReceiveReward.RewardPopups"].Table().size(), 2u);
        EXPECT_FALSE(state()["HasReward"].Flag());
        EXPECT_THROW(ask("mode.pravel.ReceiveReward"), Refusal);

        // After 49 days the second season runs. Its clubs must be in the divisions that the table
        // of changes has announced, and rank and reward start from nothing.
        now = begin.AddSeconds(49 * DAY);
        ask("mode.pravel.GetBase");
        EXPECT_EQ(std::tuple(state()["No"].Number(), state()["Rank"].Number(), state()["HasReward"].Flag()), std::tuple(2, 0, false));
        const Value users = work["Mode.Pravel.Base.MatchUsers"];
        for (auto& [id, ignored] : users.Table()) EXPECT_EQ(users[id]["Division"].Number(), next[users[id]["ClubId"].Number()]);
    }
}

// On the second day a matchday is already over, but the home screen must not be what computes it:
// the season is told of while no scores are kept yet.
TEST_F(MirroredSeason, LetsNobodyWaitAtHomeForItsMatches) {
    now = begin.AddSeconds(DAY);
    ask("mode.home.GetHomeData");
    EXPECT_TRUE(state()["Sec"].Number()) << "it is told of";
    EXPECT_TRUE(kept()["Scores"].Table().empty());
}

TEST_F(MirroredSeason, TakesCheersUntilTheKickOff) {
    ask("mode.pravel.GetBase");
    const Value yells = state()["Yells"];
    std::string own;
    const auto matches = ask("mode.pravel.GetMatchesBySec", {{"SecsCsv", "1"}})["GetMatchesBySec.MatchesBySecs.1.MatchSchedules"];
    bool isHome = false;
    // Finds the player's own match of the first day and the side he is on, which decides which of
    // the two numbers his cheers must raise.
    for (auto& [id, ignored] : matches.Table())
        for (auto side : {"HomeUserId", "AwayUserId"})
            if (matches[id][side].Number() == user["UserId"].Number()) own = id, isHome = side[0] == 'H';
    ASSERT_FALSE(own.empty());
    const std::string number = isHome ? "HomeYellNum" : "AwayYellNum";
    const std::int64_t points = state()["YellItemNum"].Number(), before = yells[own][number].Number();
    // Gives true if the cheers were taken. Too few points are refused with an exception, while
    // coming too late is told by a flag in the reply.
    const auto cheer = [&](std::int64_t count) {
        ask("mode.clubsupporters.DoYellToClub", {{"MatchId", std::stoll(own)}, {"YellNum", count}});
        return !Value(reply)["Result.Mode.ClubSupporters.SendYellInfo.IsSendYellFaild"].Flag();
    };
    EXPECT_TRUE(cheer(10));
    EXPECT_EQ(std::pair(state()["YellItemNum"].Number(), yells[own][number].Number()), std::pair(points - 10, before + 10));
    // He has 10 less than points by now, so asking for all of them is more than he owns.
    EXPECT_THROW(cheer(points), Refusal);
    // Three tenths of a day are 7.2 hours after the begin. The cheer comes too late and must not
    // cost anything.
    now = begin.AddSeconds(0.3 * DAY);
    EXPECT_FALSE(cheer(1)) << "it has begun, which is no error";
    EXPECT_EQ(state()["YellItemNum"].Number(), points - 10);

    // Read while the season still stands at this match, to be compared with the strength that the
    // replay tells for the same side.
    const std::int64_t bonus = yells[own][isHome ? "HomeYellLvBuff" : "AwayYellLvBuff"].Number();
    playUntil(1);
    ask("mode.pravel.GetReplayData", {{"MatchId", std::stoll(own)}});
    EXPECT_GT(bonus, 0);
    EXPECT_EQ(Value(reply)["Result.StartMatch"][isHome ? "HomeTeam" : "AwayTeam"]["YellLevelBuff"].Number(), bonus) << "it counts in the match";

    playUntil(45);
    now = begin.AddSeconds(49 * DAY);
    ask("mode.pravel.GetBase");
    EXPECT_EQ(std::pair(state()["No"].Number(), state()["YellItemNum"].Number()), std::pair(std::int64_t(2), points - 10)) << "what was given doesn't come back";
}

// Plays the same season twice, once with extra strength for one club and once without. The begin
// is the same, so the strength is the only thing that differs, and it must add to the club's own
// goals without touching those of its opponents.
TEST(LeagueSeason, ClubsWinMoreWhenPlayersCheer) {
    constexpr int CLUB = 1;
    const engine::DateTime begin(2026, 4, 1), end = begin.AddSeconds(50 * DAY);
    const auto play = [&](std::int64_t strength) {
        const LeagueSeason season(begin, [=](auto& match, std::size_t side) { return match.Clubs[side] == CLUB ? strength : 0; });
        std::array<int, 2> goals{};
        for (auto& match : season.MatchesOf(CLUB, end))
            if (match.Division != DIV::PLAYOFF)
                for (std::size_t side = 0; side < 2; ++side) goals[match.Clubs[side] != CLUB] += match.GoalsAt(end, side);
        return goals;
    };
    EXPECT_GT(play(10)[0], play(0)[0]);
    EXPECT_EQ(play(10)[1], play(0)[1]);
}

// Both seasons ask for the matches of the same club with no strength given, so the begin alone is
// what changes the order.
TEST(LeagueSeason, ClubsMeetInAnotherOrderEachTime) {
    const auto opponents = [](engine::DateTime begin) {
        std::vector<std::array<int, 2>> all;
        for (auto& match : LeagueSeason(begin, [](auto&, std::size_t) { return 0; }).MatchesOf(1, begin)) all.push_back(match.Clubs);
        return all;
    };
    EXPECT_NE(opponents({2026, 4, 1}), opponents({2026, 4, 22}));
}

// A player whose notes lack the mark that clubs are drawn keeps the fixed pairs in the event he is
// in, so his matches don't change under him. From the next event on, here 21 days later, he gets
// drawn ones like the others.
TEST_F(RichPlayer, GoesOnCheeringInTheMatchesThatHeKnows) {
    const auto first = [&] {
        BeginMissions(call());                             // and their events
        send("mode.clubsupporters.GetEventData");
        // Takes the first match in the list, whatever its key, and gives its two clubs in their
        // order.
        const Value matches = work["Mode.ClubSupporters.MatchList"], teams = matches[matches.Table().begin()->name]["TeamDatas"];
        return std::pair(teams["0.ClubId"].Number(), teams["1.ClubId"].Number());
    };
    const std::pair<std::int64_t, std::int64_t> BY_THE_TABLES{1, 28};
    EXPECT_NE(first(), BY_THE_TABLES);
    Value(player.Notes)["AreClubsDrawn"].Remove();         // as if he had joined before they were
    EXPECT_EQ(first(), BY_THE_TABLES);
    now = now.AddSeconds(21 * DAY);
    EXPECT_NE(first(), BY_THE_TABLES) << "the next event is drawn";
}
