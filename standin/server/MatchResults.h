// How matches end that nobody plays. A process can hold one match AI only, and that may be the client's: vmard-results computes them,
// many at once, some hundred in a second.
#pragma once

#include "standin/server/Command.h"

#include <array>
#include <map>
#include <vector>

namespace standin {

struct MatchResult {
    struct Footballer {
        int Goals = 0, Assists = 0, Ep = 0;
        RECORD(Goals, Assists, Ep)
    };
    struct Team {
        int Goals = 0, Ep = 0;
        std::vector<Footballer> Footballers;       // by place
        RECORD(Goals, Ep, Footballers)
    };
    std::size_t No = 0;                            // which one of those that were asked for
    std::array<Team, 2> Teams;                     // home and away
    RECORD(No, Teams)
};

// Of the work data that a client would have at their starts. Those that can't be computed now are missing. The program stays until the command is
// over, as it takes as long as twenty matches to start it.
std::map<std::size_t, MatchResult> ComputeMatches(Call& call, const std::vector<Data::Table>& starts);

}    // namespace standin
