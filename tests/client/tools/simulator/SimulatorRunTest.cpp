/*
 * Checks how a simulator run is drawn up and written down: ranges of team ids become fixtures, and
 * a pair of scores becomes an outcome and a line of the record.
 */
#include "client/tools/simulator/VMARDMatchSimulatorDataManager.h"
#include "tests/client/master/MasterTables.h"

using namespace VMARDMatchSimulatorDataManager;
using enum CSDEF::MATCH::RESULT;

struct SimulatorRanges : MasterTables {};

TEST_F(SimulatorRanges, HoldTheTeamsThatThereAre) {
    use("MasterNpc", "id\n102\n7\n8\n101\n");
    // Both ends count, and the last number repeats each team: 100 to 4'000'000'000 finds 101 and
    // 102, twice each and in order though the table has 102 first. No team lies in 0 to 5, and 9
    // to 8 is empty.
    const std::vector<Range> ranges{{1, 100, 4'000'000'000, 2}, {2, 0, 5, 1}, {3, 7, 7, 1}, {4, 9, 8, 1}};
    EXPECT_EQ(FixturesOf(ranges), (std::vector<Fixture>{{1, 101}, {1, 101}, {1, 102}, {1, 102}, {3, 7}}));
}

TEST(SimulatorRun, SettlesLevelScoresByTheShootoutIfItIsWanted) {
    struct { int home, away, homeShootout, awayShootout; CSDEF::MATCH::RESULT plain, settled; const char* record; } const cases[]{
        {2, 1, 0, 0, WIN, WIN, "1,WIN,2-1,PK(0-0),"},
        {0, 1, 0, 0, LOSE, LOSE, "1,LOSE,0-1,PK(0-0),"},
        {1, 1, 4, 3, DRAW, WIN, "1,WIN,1-1,PK(4-3),"},
        {1, 1, 2, 3, DRAW, LOSE, "1,LOSE,1-1,PK(2-3),"},
        {1, 1, 0, 0, DRAW, DRAW, "1,DRAW,1-1,PK(0-0),"},
    };
    for (const auto& each : cases) {
        Begin({{1, 1}});
        // RecordOf gets just the number 1, so the result has to stand under it beforehand.
        const auto& match = Results[1] = {{{{.score = each.home, .shootout = each.homeShootout}, {.score = each.away, .shootout = each.awayShootout}}}};
        EXPECT_EQ(OutcomeOf(match, false), each.plain) << each.record;
        EXPECT_EQ(OutcomeOf(match, true), each.settled) << each.record;
        EXPECT_EQ(RecordOf(1, true), each.record);
    }
}
