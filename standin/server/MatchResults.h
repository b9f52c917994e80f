// How matches end that nobody plays. A process can hold one match AI only, and that may be the client's: vmard-results computes them,
// many at once, some hundred in a second.
#pragma once

#include "standin/server/Command.h"

#include <array>
#include <compare>
#include <map>
#include <optional>
#include <stop_token>
#include <vector>

namespace standin {

struct MatchResult {
    struct Footballer {
        int Goals = 0, Assists = 0, Ep = 0;
        RECORD(Goals, Assists, Ep)
    };
    struct Team {
        int Goals = 0, ShootOut = 0, Ep = 0, Strength = 0;
        std::vector<Footballer> Footballers;       // by place
        RECORD(Goals, ShootOut, Ep, Strength, Footballers)
    };
    std::size_t No = 0;                            // which one of those that were asked for
    std::array<Team, 2> Teams;                     // home and away
    RECORD(No, Teams)
};

// How a match must end, as one side sees it: "win", "loss" or "draw" by its goals, "2-1", or "0-0,win", which is won in the shoot-out.
class WantedEnd {
public:
    explicit WantedEnd(const std::string& text);
    bool IsOf(const MatchResult& match, std::size_t side) const;
    std::string Text;

private:
    std::optional<std::array<int, 2>> _score;
    std::optional<std::strong_ordering> _order;
};

// The program that computes them for a command. It stays until the command is over, as it takes as long as twenty matches to start it.
class MatchProgram {
public:
    struct Due {};                                 // thrown where nobody may wait: the command begins anew after Compute()

    explicit MatchProgram(bool isAwaited, std::stop_token end = {});       // after which it computes no further match
    ~MatchProgram();

    const std::string& Ask(const std::string& matches);    // as much as there is, if it's killed
    void Compute();                                // what was asked and isn't known yet

private:
    class Process;
    bool _isAwaited;
    std::stop_token _end;
    std::unique_ptr<Process> _process;
    std::map<std::string, std::optional<std::string>> _answers;
};

// Of what a client is told at their starts. Those that can't be computed now are missing.
std::map<std::size_t, MatchResult> ComputeMatches(Call& call, const std::vector<Data::Table>& replies);

}    // namespace standin
