/*
 * Turns reward data into a label and an icon by passing its category and two numbers on to
 * ItemUtil and the icon loader.
 */
#include "client/common/rewards/RewardLabel.h"

#include "client/assets/pictures/RewardAgents.h"
#include "client/common/rewards/ItemUtil.h"
#include "client/framework/ui/ShowPicture.h"

namespace RewardLabel {

std::string NameWithNumber(const EventCommon::RewardData& reward, std::uint64_t option) {
    const std::string name = Qm::ItemUtil::GetRewardName(reward.Cat1, reward.Cat2, reward.Cat3, option, reward.Num);
    // These two names already contain the number. Others get it behind them, even a 1; 0 adds
    // nothing.
    const bool hasNumber = reward.Cat1 == EventCommon::CATE::MONEY || reward.Cat1 == EventCommon::CATE::JD;
    return hasNumber || reward.Num == 0 ? name : Format("{0} ×{1}", name, reward.Num);
}

void ShowIcon(Ref<Image> image, const EventCommon::RewardData& reward) {
    Qm::ShowPicture(image, Qm::TextureLoader::IconAgent::Load(reward.Cat1, reward.Cat2, reward.Cat3));
}

}    // namespace RewardLabel
