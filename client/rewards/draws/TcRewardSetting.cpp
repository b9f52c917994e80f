/*
 * Shows a group of rewards in one row: an icon for as many as have a place, but the name and
 * number of the first alone. With more than five rewards the others are left out without a sign.
 */
#include "client/rewards/draws/TcRewardSetting.h"

#include "client/common/rewards/ItemUtil.h"
#include "client/common/rewards/RewardLabel.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

STORED(TcRewardSetting, _txtItemName, _txtItemNum, _itemImageArray, _objGetCover)

void TcRewardSetting::Show(const std::vector<EventCommon::RewardData>& rewards, bool isTaken) {
    _objGetCover->SetActive(isTaken);
    for (std::size_t i = 0; i < _itemImageArray.size(); ++i) {
        const auto icon = _itemImageArray[i];
        if (!icon) continue;
        icon->Owner()->SetActive(i < rewards.size());
        if (i < rewards.size()) RewardLabel::ShowIcon(icon, rewards[i]);
    }
    // front() needs a first reward; without one the texts stay as they were.
    if (rewards.empty()) return;
    const auto& first = rewards.front();
    _txtItemName->SetText(Qm::ItemUtil::GetRewardName(first.Cat1, first.Cat2, first.Cat3, 0, first.Num));
    _txtItemNum->SetText(first.Cat1 == EventCommon::CATE::MONEY ? "" : " ×" + std::to_string(first.Num));    // the name has it
}
