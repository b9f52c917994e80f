// The matches that the simulator plays, and how they ended. They outlast its screen: who comes back finds the run going on with the next
// match; the one that was cut off has no result.
#pragma once

#include "client/tools/simulator/SimulatedMatch.h"
#include "client/workdata/enums/Match.h"

#include <map>

namespace VMARDMatchSimulatorDataManager {

struct Fixture {
    std::uint32_t HomeId = 0, AwayId = 0;              // the player's deck, the computer team
    bool operator==(const Fixture&) const = default;
};
inline std::vector<Fixture> Fixtures;
inline std::size_t NowRepeatCount = 0;                 // the number of the current match, from 1 on
inline std::map<std::size_t, tools::SimulatedMatch> Results;       // by that number

void Begin(std::vector<Fixture> fixtures);             // forgets the last run

// A deck meets each computer team that there is in a range, so many times.
struct Range { std::uint32_t DeckId = 0, Min = 0, Max = 0, Repeat = 0; };
std::vector<Fixture> FixturesOf(const std::vector<Range>& ranges);             // those without teams are told of, and left out

CSDEF::MATCH::RESULT OutcomeOf(const tools::SimulatedMatch& match, bool countsShootout);      // for the player
std::string RecordOf(std::size_t number, bool countsShootout);                 // "3,WIN,2-1,PK(0-0),"

}    // namespace VMARDMatchSimulatorDataManager
