// How a match begins and ends here: for the commands of all modes. It is asked for with a deck and a kit, and it stays open, also
// over nights and new starts of the game, until its end is reported.
#pragma once

#include "client/workdata/enums/Match.h"
#include "standin/server/Command.h"

namespace standin {

struct MatchPlan {
    CSDEF::MATCH::TYPE Type{};
    std::int64_t Id = 0;                           // what the mode knows it by
    std::string Name;
    std::int64_t Npc = 0;                          // who is played: its row
    std::int64_t Setting = 1;
    std::int64_t EpReward = 0;                     // what its points bring: a group of MasterEpReward
    std::int64_t Gp = 0, Bp = 0;                   // that it takes
    std::int64_t UserExp = 0, CardExp = 0;         // that it brings; half of it to who loses
    std::string Result;                            // where the client looks for it, below Result > Mode
};
void StartMatch(Call& call, const MatchPlan& plan);

// What the player pays while a campaign runs, of the list that the mode has.
std::int64_t DiscountedGp(const Owner& player, std::int64_t gp, std::string_view campaigns);

// A text of the tables as this player reads it: "港町の朝 | Morning in the harbour", or its id.
std::string TextFor(const Owner& player, const std::string& cell);

}    // namespace standin
