// Players who meet, on the ladder and in the tournament. Who enters is found an opponent at the second question; modes say what a match
// costs, and what else is told of it.
#pragma once

#include "standin/server/Matches.h"

namespace standin {

void EnterSearch(Call& call, std::int64_t bp);
std::uint64_t PollSearch(Call& call, MatchPlan plan);     // who was found, and is played now; 0: nobody yet
void LeaveSearch(Call& call);

}    // namespace standin
