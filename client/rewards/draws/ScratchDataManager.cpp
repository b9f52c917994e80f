/*
 * Keeps the cards and the name of the next scene in two variables of this namespace, from
 * SetResults() until Clear() or the next SetResults(). The getters hand out references to them, so
 * whoever needs a card beyond that must copy it.
 */
#include "client/rewards/draws/ScratchDataManager.h"

#include "client/common/DrxCommon.h"
#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Store.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"
#include "engine/text/Format.h"

using EventCommon::RewardData;

namespace Scratch::DataManager {

namespace {

std::vector<ScratchResult> _results;
std::string _callbackScene;

std::string nameOf(const RewardData& reward, std::uint32_t number) {
    return DrxCommon::GetRewardName(reward.Cat1, reward.Cat2, reward.Cat3, number);
}

}    // namespace

void SetResults(const Qm::WorkData::WorkNodeDic<Qm::WorkData::Result::Common::ScratchCardResultWork>& results, std::string callbackScene) {
    _results.clear();
    for (auto card : results) _results.push_back({card.ScratchCardId(), RewardData::AllOf(card.Rewards()), card.Times()});
    _callbackScene = std::move(callbackScene);
}

void Clear() {
    _results.clear();
    _callbackScene.clear();
}

const std::vector<ScratchResult>& GetResults() { return _results; }
const std::string& GetCallbackScene() { return _callbackScene; }

bool IsHighLightReward(std::uint32_t cardId, const RewardData& reward) {
    // Asks for the id first, so the table isn't indexed with a card it lacks; such a card has no
    // highlights.
    return Qm::MasterData::ScratchCard.Exists(cardId) &&
           DrxCommon::IsHighLightReward(Qm::MasterData::ScratchCard[cardId].RewardProbGroupId(), reward.Cat1, reward.Cat2, reward.Cat3, reward.Num);
}

std::string GetRewardMessage(const ScratchResult& result) {
    std::string message, mails;
    for (auto& reward : RewardData::Summed(result.Rewards)) {
        // The number is for the whole card: 3 of a reward with Times 2 is named with 6.
        message += nameOf(reward, reward.Num * result.Times) + "\n";
        if (reward.IsMail) mails += Format(Qm::TextResources::GetText("TXT_MB__00031"), nameOf(reward, 0)) + "\n";
    }
    // The blank line between the two parts appears only if there are mails.
    return mails.empty() ? message : message + "\n" + mails;
}

}    // namespace Scratch::DataManager
