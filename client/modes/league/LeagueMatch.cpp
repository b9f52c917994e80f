// The matches of all leagues: the server has played them, and the player looks on.
#include "client/match/setup/ModeRow.h"
#include "client/modes/league/League.h"

namespace MatchDataManager {

namespace {

Sides tellsSides() {
    const LeagueDataManager::LeagueDataWork shown;
    const bool isUsual = LeagueDataManager::LeagueType == ::LeagueType::League && shown.LeagueCat == CSDEF::LEAGUE::CAT::NORMAL && shown.Div != CSDEF::LEAGUE::DIV::TRIAL;
    return {.before = isUsual, .opening = isUsual};
}

}    // namespace

const ModeRow LEAGUE_ROW{{
    .type = LEAGUE, .setInfo = [](StartInfo& info) { info.SetCost(CostType::BP, 0); }, .rivalDeck = DATA_TYPE::LEAGUE, .tellsSides = tellsSides, .showsBadges = true,
    .tips = CondFlags::LeagueReplay, .isWatched = true, .music = Bgm::MatchLeague,
    .beforeFormation = kLeagueMain, .afterRetired = kLeagueMain, .afterMatch = {kLeagueMain, Follow}}};

}    // namespace MatchDataManager
