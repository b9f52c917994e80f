// The way that a match leads, as its mode says.
#include "client/match/setup/EpReward.h"
#include "client/match/setup/ResultInfo.h"
#include "client/workdata/nodes/Reward.h"

namespace MatchDataManager {

using enum Qm::SceneManager::Action;

SceneInfo GetNextSceneFromEndMatch() { return CurrentMode().afterMatch(); }
SceneInfo GetNextSceneFromRetired() { return {CurrentMode().afterRetired(), Follow}; }

SceneInfo GetNextSceneFromMatchGetExp() {
    // Set before any of the returns, because GetNextSceneFromEPReward asks for the mode of this
    // type and not for the current one.
    EPRewardLottery::SwitchData.matchType = Current.type;
    const MatchMode& mode = CurrentMode();
    // Modes without such a reward go this way, too. Only a mode that has one, with a result that
    // doesn't exist, gets to the line below.
    if (!mode.hasEpReward || GetResultEPReward().Exists()) return mode.afterGetExp();
    return mode.afterNoEpReward.Name.empty() ? GetNextSceneFromEPReward() : mode.afterNoEpReward;
}

SceneInfo GetNextSceneFromEPReward() { return {ModeOf(EPRewardLottery::SwitchData.matchType).afterEpReward(), Follow}; }
std::string GetBackSceneFromFormation(CSDEF::MATCH::TYPE type) { return ModeOf(type).beforeFormation(); }
std::string GetTimeOutSceneName() { return CurrentMode().afterTimeOut; }

}    // namespace MatchDataManager
