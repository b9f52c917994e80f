#include "client/tools/debug/DebugResult.h"

#include "client/match/scene/MatchReport.h"
#include "client/match/setup/ResultInfo.h"
#include "client/match/setup/StartInfo.h"

namespace MatchDataManager {

namespace {

using CSDEF::MATCH::RESULT;

RESULT debug_result = RESULT::NONE;

void setScore(SIDE side, int score) {
    constexpr int MARK = 0x5AA5;                   // by which the server knows a score that the match AI gave
    auto& stats = resultInfo.teamResultInfo[side == SIDE::AWAY].teamStats;
    stats.uScore = std::uint16_t(score);
    stats.uPKMatchScore = 0;
    stats.uCipherScore = std::uint16_t(score ^ MARK);
}

// The goals that fell count, and whoever needs more gets them.
void decide() {
    if (debug_result == RESULT::NONE) return;
    const int self = resultInfo.Team(startInfo.Left()).teamStats.uScore, rival = resultInfo.Team(startInfo.Right()).teamStats.uScore;
    const int draw = std::max(self, rival);
    setScore(startInfo.Left(), debug_result == RESULT::WIN ? std::max(self, rival + 1) : debug_result == RESULT::DRAW ? draw : self);
    setScore(startInfo.Right(), debug_result == RESULT::LOSE ? std::max(rival, self + 1) : debug_result == RESULT::DRAW ? draw : rival);
}

[[maybe_unused]] const bool JOINED = (MatchScene::BeforeReport = decide);

}    // namespace

void SetDebugResult(RESULT result) { debug_result = result; }
void ResetDebugResult() { debug_result = RESULT::NONE; }

}    // namespace MatchDataManager
