/*
 * Checks the three tables that MatchResult keeps in a folder: match.csv with the totals of each
 * user, score.csv with one row for a match and detail.csv with 36. Add brings all three up to
 * date, and the number given on opening says how many matches of an earlier run still count.
 */
#include "client/tools/simulators/repeater/MatchResult.h"
#include "tests/support/DataFolder.h"

#include <sstream>

using namespace match_repeater;

namespace {

struct ResultTables : testing::Test, DataFolder {
    const std::filesystem::path folder = path / "run";

    static PlayedMatch match(std::int32_t id, std::int32_t home, std::int32_t away, std::uint16_t homeScore, std::uint16_t awayScore) {
        PlayedMatch match{.matchId = id, .userIds = {home, away}, .seed = 77};
        match.result.aTeamStats[0].uScore = homeScore, match.result.aTeamStats[1].uScore = awayScore;
        // Place 19 is the second player of the away side, 18 + 1, and so goes with
        // matchCardList[1] below.
        match.result.aPlayerStats[19].uScore = 2, match.result.aPlayerStats[19].uShoot = 5;
        match.teams[1].formationId = 4;
        match.teams[1].matchCardList.resize(2);
        match.teams[1].matchCardList[1].cardId = 1011, match.teams[1].matchCardList[1].level = 9;
        match.teams[1].matchCardList[0].paramArr = {0, 100, 1}, match.teams[1].matchCardList[1].paramArrAdd = {0, 0, 10};
        return match;
    }
    // Without the heading.
    std::vector<std::string> lines(const char* table) const {
        std::istringstream text(Files::Read(folder / table).value_or(""));
        std::vector<std::string> lines;
        for (std::string line; std::getline(text, line);) lines.push_back(line);
        if (!lines.empty()) lines.erase(lines.begin());
        return lines;
    }
    using Lines = std::vector<std::string>;
};

}    // namespace

TEST_F(ResultTables, SpreadsheetsCanOpenThem) {
    MatchResult result(folder, 0);
    result.Add(match(1, 101, 102, 2, 1));
    EXPECT_EQ(Files::Read(folder / "match.csv"), "\x83\x86\x81\x5B\x83\x55\x81\x5B" "ID,\x8F\x9F\x82\xBF\x90\x94,\x88\xF8\x82\xAB\x95\xAA\x82\xAF\x90\x94,\x95\x89\x82\xAF\x90\x94\n"
                                                 "101,1,0,0\n102,0,0,1\n");
    EXPECT_EQ(lines("score.csv"), (Lines{"1,101,102,2,1"}));
    // Places without a card get a row too: the away team has two cards here and the home team
    // none.
    EXPECT_EQ(lines("detail.csv").size(), 36u);
    // 101 is 0 + 100 + 1 from the paramArr of card 0, and 111 adds the 10 from the paramArrAdd of
    // card 1, so these two figures reach beyond the row's own card.
    EXPECT_EQ(lines("detail.csv")[19], "1,77,102,4,1011,9,101,111,2,5,0,0,0,0,0,0,0,0,0,0,0,0,0,0");
    result.Add(match(2, 103, 101, 0, 0));
    EXPECT_EQ(lines("match.csv"), (Lines{"101,1,1,0", "102,0,0,1", "103,0,1,0"}) ) << "in the order in which they came";
    EXPECT_EQ(lines("detail.csv").size(), 72u);
}

TEST_F(ResultTables, ARunThatWasCutOffCountsEachMatchOnce) {
    {
        // The block ends the first run before its tables are touched.
        MatchResult result(folder, 0);
        for (int id = 1; id <= 5; ++id) result.Add(match(id, 101, 102, 1, 0));
    }
    Files::Write(folder / "detail.csv", Files::Read(folder / "detail.csv").value() + "1");         // it was writing
    // The rows of the fifth match and the broken one go, and the totals shrink to four matches.
    // Match 5 is then played again and counts once: 101 has 4 wins and 1 loss.
    MatchResult result(folder, 4);
    EXPECT_EQ(lines("score.csv").size(), 4u);
    EXPECT_EQ(lines("detail.csv").size(), 4 * 36u);
    result.Add(match(5, 102, 101, 3, 0));
    EXPECT_EQ(lines("match.csv"), (Lines{"101,4,0,1", "102,1,0,4"}));
    EXPECT_EQ(lines("score.csv").back(), "5,102,101,3,0");
}

TEST_F(ResultTables, ATableThatCannotBeWrittenIsAnError) {
    MatchResult result(folder, 0);
    // A folder that has the table's name can't be opened for writing, whatever rights the user
    // has.
    std::filesystem::create_directories(folder / "score.csv");
    EXPECT_ANY_THROW(result.Add(match(1, 101, 102, 2, 1)));
}
