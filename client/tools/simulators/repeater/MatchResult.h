// What a run of matches has brought, in three tables for spreadsheets: who has won how often, the score of each match, and what each of its
// players did.
#pragma once

#include "client/match/engine/DravoResults.h"
#include "client/match/setup/StartInfo.h"

#include <filesystem>

namespace match_repeater {

struct PlayedMatch {
    std::int32_t matchId = 0;                          // counted from 1 on
    std::array<std::int32_t, 2> userIds{};             // at home, away
    std::uint32_t seed = 0;
    std::array<MatchDataManager::TeamInfo, 2> teams;
    DravoInterface::drvResultData result;
};

// An error is a table that can't be read or written.
class MatchResult {
public:
    // Goes on behind that match, or begins if it's 0. What was written of later ones is dropped: they are played again.
    MatchResult(std::filesystem::path folder, std::int32_t lastMatchId);
    void Add(const PlayedMatch& match);

private:
    struct Match { std::int32_t userId = 0, win = 0, draw = 0, lose = 0; };

    Match& matchesOf(std::int32_t userId);
    void count(std::int32_t home, std::int32_t away, int homeScore, int awayScore);
    void writeMatches() const;

    std::filesystem::path _folder;
    std::vector<Match> _matches;                       // in the order in which users came
};

}    // namespace match_repeater
