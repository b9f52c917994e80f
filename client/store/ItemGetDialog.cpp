#include "client/store/ItemGetDialog.h"

#include "client/framework/text/TextResources.h"
#include "client/workdata/nodes/Common.h"
#include "engine/text/Format.h"

using Qm::TextResources::GetText;

STORED(ItemGetDialog)

ItemGetDialog::RewardItem::RewardItem(const Qm::WorkData::Common::RewardWork& reward)
    : RewardCat1(reward.RewardCat1()), RewardCat2(reward.RewardCat2()), RewardCat3(reward.RewardCat3()),
      RewardValue(reward.RewardValue()), RewardIsMail(reward.IsMail()) {}

void ItemGetDialog::Open(const std::string& title, const std::string& message, const std::vector<RewardItem>& rewards,
                         bool isTournament, const std::string& addMessage) {
    std::string text = message;
    for (auto& reward : rewards) {
        const std::string key = "TXT_RW__" + std::string(NameOf(reward.RewardCat1));
        text += "\n" + GetText(Qm::TextResources::IsExistKey(key) ? key : "TXT_RW__ANY");
        if (reward.RewardValue > 1) text += Format(" ×{0:#,0}", reward.RewardValue);
        if (reward.RewardIsMail) text += " " + GetText("TXT_RW__IN_MAIL");
    }
    if (!addMessage.empty()) text += "\n" + addMessage;
    open({.title = title, .message = text, .isTournament = isTournament});
}
