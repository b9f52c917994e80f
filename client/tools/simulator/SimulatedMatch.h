// A match of one of the player's decks against a computer team, without a server and without anything to see.
//
//     const auto match = co_await tools::Simulate(deckId, npcId);
//     if (match) score += match->teams[0].score;
#pragma once

#include "client/Client.h"

namespace tools {

struct SimulatedMatch {
    struct Team {
        int score = 0, shootout = 0;                   // goals of play, and of the penalty shoot-out
        std::uint32_t strength = 0, points = 0;        // all parameters of the team; what it has earned
        std::vector<std::string> scorers;              // "45+2 name"
    };
    std::array<Team, 2> teams;                         // the player's is the first one
};

// Computed on another thread. None if one of the teams can't play, or the match AI refuses it. The match that is being prepared or was
// interrupted stays what it is.
Answer<std::optional<SimulatedMatch>> Simulate(std::uint32_t deckId, std::uint32_t npcId);

}    // namespace tools
