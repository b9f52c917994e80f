// The matches of a legion's team.
#include "client/match/setup/ModeRow.h"
#include "client/workdata/nodes/Legion.h"

namespace MatchDataManager {

// Describes a legion match to the shared match setup: its BP cost is read when the match is set
// up, and retiring skips the reward scene.
const ModeRow LEGION_ROW{{
    .type = LEGION, .setInfo = [](StartInfo& info) { info.SetCost(CostType::BP, Work::Mode().Legion().System().ConsumeBp()); },
    .music = Bgm::MatchSpecial, .chatRoom = [] { return std::string(Work::Mode().Legion().MatchRoomId()); }, .bringsOneCard = true,
    .afterRetired = kLegionTop, .afterMatch = {kLegionRewardReceive}}};

}    // namespace MatchDataManager
