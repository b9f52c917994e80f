/*
 * Checks how a result that a developer wishes for changes the score before a match is reported.
 * For a row of scores the wish is set, the report is prepared, and the goals of both teams are
 * compared in the shared result data.
 */
#include "client/match/scene/MatchReport.h"
#include "client/match/setup/ResultInfo.h"
#include "client/match/setup/StartInfo.h"
#include "client/tools/debug/DebugResult.h"

#include <gtest/gtest.h>

using namespace MatchDataManager;
using enum CSDEF::MATCH::RESULT;

TEST(DebugResult, TurnsTheScoreAndKeepsItsGoals) {
    // Goals are added and none taken away: a win wanted at 1:3 gives 4:3, a loss at 2:0 gives 2:3,
    // and 5:3 is a win already.
    struct { CSDEF::MATCH::RESULT wanted; int self, rival; Score expectedSelf, expectedRival; } constexpr CASES[]{
        {NONE, 1, 3, {1}, {3}}, {WIN, 1, 3, {4}, {3}}, {WIN, 5, 3, {5}, {3}}, {DRAW, 1, 3, {3}, {3}}, {LOSE, 2, 0, {2}, {3}}, {LOSE, 0, 1, {0}, {1}}};
    for (auto& each : CASES) {
        resultInfo = {};
        auto& self = resultInfo.teamResultInfo[startInfo.Left() == SIDE::AWAY].teamStats;
        auto& rival = resultInfo.teamResultInfo[startInfo.Right() == SIDE::AWAY].teamStats;
        self.uScore = std::uint16_t(each.self), rival.uScore = std::uint16_t(each.rival);
        SetDebugResult(each.wanted);
        MatchScene::BeforeReport();
        EXPECT_EQ(self.uScore, each.expectedSelf.score) << each.self << ":" << each.rival;
        EXPECT_EQ(rival.uScore, each.expectedRival.score) << each.self << ":" << each.rival;
        if (each.wanted != NONE) EXPECT_EQ(self.uCipherScore, self.uScore ^ 0x5AA5) << "or the server would refuse it";
    }
    // The wish is kept outside the test and would outlast it.
    ResetDebugResult();
}
