// The matches of a set, each with a deck of its own.
#include "client/match/setup/ModeRow.h"
#include "client/match/setup/ResultInfo.h"
#include "client/modes/sets/RDCommon.h"
#include "client/workdata/nodes/Rd.h"
#include "client/workdata/nodes/User.h"

namespace MatchDataManager {

namespace {

// Match 0 is played with the first deck of the event, match 1 with the second. With no match left
// to play the order is -1, and deck id 0 is used so that DeckIds() isn't read out of range.
TeamInfo ownTeam() {
    const int order = RDCommon::GetNextMatchOrder();
    return TeamOfDeck({.deckId = order < 0 ? 0 : Work::Mode().Rd().EventUser().DeckIds()[order].Value(), .isTeamName = true});
}

// A chance that is set now and differs from the one before the match leads to its own scene. One
// that is unchanged, or unset now, leads to the top.
SceneInfo afterGetExp() {
    const auto chance = [](const Qm::WorkData::WorkData& work) { return work.Mode().Rd().EventUser().GgChance(); };
    return {chance(reported.after) && chance(reported.after) != chance(reported.before) ? kRDGoGoChance : kRDTop, Follow};
}

}    // namespace

// A replay ends at the result even when it is broken off, whereas retiring from a match of one's
// own leads to the top.
const ModeRow SETS_ROW{{
    .type = ZIRIZUZ, .setInfo = [](StartInfo& info) { info.SetCost(CostType::GP, RDCommon::GetConsumeGp()); }, .ownTeam = ownTeam,
    .rival = [] { return TeamOfUser(Work::Mode().Rd().EventUser().RdSet().Rival().User()); }, .rivalDeck = DATA_TYPE::RD, .isWatched = IsReplay,
    .result = "Rd", .sumsUpExp = true, .showGroundAfter = RDCommon::SetBg,
    .beforeFormation = kRDMatchBefore, .afterRetired = [] { return IsReplay() ? kRDMatchResult : kRDTop; },
    .afterMatch = [] { return SceneInfo{kRDMatchResult, IsReplay() ? Follow : Ahead}; }, .afterGetExp = afterGetExp}};

}    // namespace MatchDataManager
