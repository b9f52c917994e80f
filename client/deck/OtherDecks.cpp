#include "client/deck/OtherDecks.h"

#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Rd.h"
#include "client/workdata/nodes/Roots.h"

Qm::WorkData::Result::StartMatch::MatchTeamWork RDFormationData::MatchTeamWork() {
    using enum CSDEF::MATCH::RESULT;
    const auto user = Qm::WorkData::Work::Mode().Rd().EventUser();
    const auto results = user.RdSet().GetMatchResults();
    switch (std::ranges::count_if(results, [](auto result) { return result == WIN || result == LOSE; })) {
        case 0: return user.RivalMatchTeam1();
        case 1: return user.RivalMatchTeam2();
        case 2: return user.RivalMatchTeam3();
        default: return {};
    }
}
