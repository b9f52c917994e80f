/*
 * Works out from the player's current set which match comes next and what a match costs.
 */
#include "client/modes/sets/Zirizuz.h"

#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Rd.h"
#include "client/workdata/nodes/Roots.h"

using Qm::WorkData::Work;

int RDCommon::GetNextMatchOrder() {
    using enum CSDEF::MATCH::RESULT;
    const auto results = Work::Mode().Rd().EventUser().RdSet().GetMatchResults();
    // Counting is enough as long as matches are decided in order: WIN, LOSE and one open give 2,
    // the index of the third.
    const auto decided = std::ranges::count_if(results, [](auto result) { return result == WIN || result == LOSE; });
    return decided < std::ssize(results) ? int(decided) : -1;
}

std::uint32_t RDCommon::GetConsumeGp() {
    const auto mode = Work::Mode().Rd();
    const auto level = std::uint32_t(mode.EventUser().RdSet().EntryLevel());
    // Levels count from 1, so level 2 reads entry 1; level 0 costs nothing.
    return level ? mode.ConsumeGps()[level - 1].Value() : 0;
}
