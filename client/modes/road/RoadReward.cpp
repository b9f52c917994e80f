/*
 * Fills in a reward's picture and number from its id in the master data, and marks and dims both
 * if it has been taken.
 */
#include "client/modes/road/RoadReward.h"

#include "client/common/rewards/RewardLabel.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Gacha.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

STORED(RoadReward, _icon, _num, _got)

void RoadReward::Show(std::uint32_t rewardId, bool isTaken) {
    constexpr Color TAKEN{.5f, .5f, .5f}, TAKEN_NUM{1, .95f, 0, .5f};
    const auto reward = EventCommon::RewardData::Of(Qm::MasterData::Reward[rewardId]);
    RewardLabel::ShowIcon(_icon, reward);
    _num->SetText(std::to_string(reward.Num));
    _got->SetActive(isTaken);
    // A reward not yet taken keeps the colours it already has.
    if (!isTaken) return;
    _icon->SetColor(TAKEN);
    _num->SetColor(TAKEN_NUM);
}
