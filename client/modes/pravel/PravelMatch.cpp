// The matches of the season that mirrors the real league: the player looks on.
#include "client/match/setup/ModeRow.h"

namespace MatchDataManager {

const ModeRow PRAVEL_ROW{{
    .type = PRAVEL, .setInfo = [](StartInfo& info) { info.SetCost(CostType::None, 0); }, .rivalDeck = DATA_TYPE::PRAVEL,
    .tellsSides = Sides{.opening = false}, .showsBadges = true, .tips = CondFlags::PravelReplay, .isWatched = true, .music = Bgm::MatchLeague, .hasCheering = true,
    .beforeFormation = kPravelMain, .afterRetired = kPravelMain, .afterMatch = {kPravelMain, Follow}}};

}    // namespace MatchDataManager
