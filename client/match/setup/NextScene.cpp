// The way that a match leads, as its mode says.
#include "client/master/MasterData.h"
#include "client/master/tables/Stage.h"
#include "client/match/setup/EpReward.h"
#include "client/match/setup/ResultInfo.h"
#include "client/workdata/enums/SpMatch.h"
#include "client/workdata/nodes/Reward.h"

namespace MatchDataManager {

using Qm::MasterData;
using enum Qm::SceneManager::Action;

SceneInfo GetNextSceneFromEndMatch() { return CurrentMode().afterMatch(); }
SceneInfo GetNextSceneFromRetired() { return {CurrentMode().afterRetired(), Follow}; }

SceneInfo GetNextSceneFromMatchGetExp() {
    EPRewardLottery::SwitchData = {Current.type, CSDEF::SP_MATCH::CAT::NONE};
    if (Current.type == CSDEF::MATCH::TYPE::SPECIAL_MATCH)
        EPRewardLottery::SwitchData.spMatchCat = MasterData::SpMatchGroup[MasterData::SpMatch[Current.matchId].SpMatchGroupId()].SpMatchCat();
    const MatchMode& mode = CurrentMode();
    if (!mode.hasEpReward || GetResultEPReward().Exists()) return mode.afterGetExp();
    return mode.afterNoEpReward.Name.empty() ? GetNextSceneFromEPReward() : mode.afterNoEpReward;
}

SceneInfo GetNextSceneFromEPReward() { return {ModeOf(EPRewardLottery::SwitchData.matchType).afterEpReward(), Follow}; }
std::string GetBackSceneFromFormation(CSDEF::MATCH::TYPE type) { return ModeOf(type).beforeFormation(); }
std::string GetTimeOutSceneName() { return CurrentMode().afterTimeOut; }

}    // namespace MatchDataManager
