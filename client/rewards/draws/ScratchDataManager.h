// What scratch cards have brought, on its way from the present box to the screen that shows them:
//
//     Scratch::DataManager::SetResults(WorkData::Work::Result().User().OpenMail().ScratchCardResults(), SceneNames::kHome);
//     SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, SceneNames::kScratch);
#pragma once

#include "client/Client.h"
#include "client/common/events/RewardData.h"

namespace Qm::WorkData { template <class T> struct WorkNodeDic; }
namespace Qm::WorkData::Result::Common { struct ScratchCardResultWork; }

namespace Scratch {

struct ScratchResult {                                 // one card
    std::uint32_t Id = 0;
    std::vector<EventCommon::RewardData> Rewards;
    std::uint32_t Times = 0;                           // so many times what its panels say
};

namespace DataManager {

void SetResults(const Qm::WorkData::WorkNodeDic<Qm::WorkData::Result::Common::ScratchCardResultWork>& results, std::string callbackScene);
void Clear();
const std::vector<ScratchResult>& GetResults();
const std::string& GetCallbackScene();                 // where to go after the last card
bool IsHighLightReward(std::uint32_t cardId, const EventCommon::RewardData& reward);
std::string GetRewardMessage(const ScratchResult& result);    // a line for each reward, then one for each that is in the present box

}    // namespace DataManager

}    // namespace Scratch
