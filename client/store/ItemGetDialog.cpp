#include "client/store/ItemGetDialog.h"

#include "client/common/DrxCommon.h"
#include "client/framework/text/TextResources.h"
#include "client/workdata/nodes/Common.h"

using Qm::TextResources::GetText;

STORED(ItemGetDialog)

ItemGetDialog::RewardItem::RewardItem(const Qm::WorkData::Common::RewardWork& reward)
    : RewardCat1(reward.RewardCat1()), RewardCat2(reward.RewardCat2()), RewardCat3(reward.RewardCat3()),
      RewardValue(reward.RewardValue()), RewardIsMail(reward.IsMail()) {}

void ItemGetDialog::Open(const std::string& title, const std::string& message, const std::vector<RewardItem>& rewards,
                         bool isTournament, const std::string& addMessage) {
    std::string text = message;
    for (auto& reward : rewards) {
        const std::uint32_t number = reward.RewardValue > 1 ? reward.RewardValue : 0;
        const std::string name = DrxCommon::GetRewardName(reward.RewardCat1, reward.RewardCat2, reward.RewardCat3, number);
        text += "\n" + (name.empty() ? GetText("TXT_RW__ANY") : name);
        if (reward.RewardIsMail) text += " " + GetText("TXT_RW__IN_MAIL");
    }
    if (!addMessage.empty()) text += "\n" + addMessage;
    open({.title = title, .message = text, .isTournament = isTournament});
}
