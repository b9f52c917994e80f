/*
 * Brings rewards from master tables, work data and opened boxes into one plain form, RewardData,
 * which the row builders then use. The overloads of Of let AllOf convert any list of these
 * sources. Summed merges such a list by category, and GetRewardName adds the count to the name
 * that ItemUtil finds.
 */
#include "client/common/events/RewardData.h"

#include "client/common/rewards/ItemUtil.h"
#include "client/master/tables/Gacha.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"

#include <algorithm>

namespace EventCommon {

std::string GetRewardName(CATE cat1, std::uint32_t cat2, std::uint32_t cat3, std::uint32_t num, bool isAppendNum) {
    const std::string name = Qm::ItemUtil::GetRewardName(cat1, cat2, cat3, 0, num);
    // These two get no suffix, and neither does a count of 0. Three of another kind end in " x3".
    const bool hasNumber = cat1 == CATE::JD || cat1 == CATE::MONEY;
    return num && isAppendNum && !hasNumber ? name + " x" + std::to_string(num) : name;
}

RewardData RewardData::Of(const Qm::MasterReward& reward) {
    return {reward.RewardCat1Id(), reward.RewardCat2Id(), reward.RewardCat3Id(), reward.RewardNum(), reward.IsMail(),
            reward.IsHighlight()};
}

RewardData RewardData::Of(const Qm::MasterRewardProb& reward) {
    return {CATE(reward.RewardCat1Id()), reward.RewardCat2Id(), reward.RewardCat3Id(), reward.RewardNum(), false,
            reward.IsHighlight()};
}

RewardData RewardData::Of(const Qm::WorkData::Common::RewardWork& reward, bool isHighlight) {
    return {reward.RewardCat1(), reward.RewardCat2(), reward.RewardCat3(), reward.RewardValue(), reward.IsMail(),
            isHighlight};
}

RewardData RewardData::Of(const Qm::WorkData::Result::Common::EpRewardDetailWork& box) {
    // A lottery that has drawn a card becomes that card, with Num left at 0, so its name gets no
    // count. Without a card id the lottery itself is shown.
    if (box.Reward().RewardCat1() != CATE::CARD_LOTTERY || !box.Card().CardId()) return Of(box.Reward());
    return {.Cat1 = CATE::CARD, .Cat2 = box.Card().CardId()};
}

std::vector<RewardData> RewardData::Summed(const std::vector<RewardData>& rewards, bool isMailApart) {
    std::vector<RewardData> sums;
    for (auto& reward : rewards) {
        // With isMailApart, 3 by mail and 2 direct of one kind stay two entries. Otherwise they
        // become one of 5 that counts as mail, since one mailed part is enough. The highlight is
        // that of the first.
        const auto same = std::ranges::find_if(sums, [&](auto& each) { return each.IsCategoryEqual(reward) && (!isMailApart || each.IsMail == reward.IsMail); });
        if (same == sums.end()) sums.push_back(reward);
        else same->Num += reward.Num, same->IsMail |= reward.IsMail;
    }
    return sums;
}

}    // namespace EventCommon
