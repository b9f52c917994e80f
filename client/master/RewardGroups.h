// What the rows of a reward group mean: rewards for points, for ranks and for log-ins.
#pragma once

#include "client/Client.h"

#include <optional>
#include <vector>

namespace Qm {

struct MasterReward;

namespace RewardGroups {

std::vector<MasterReward> Of(std::uint32_t rewardGroupId);         // in the order of the table
std::vector<MasterReward> ByStart(std::uint32_t rewardGroupId);    // in the order in which they are earned

// The next reward for who has so many points, and what is missing to it. Some are earned again and again.
struct Next {
    std::int32_t RewardId = 0;         // 0: there is none
    std::uint64_t RestPoint = 0;
};
Next NextForPoints(std::uint32_t rewardGroupId, std::uint64_t havePoint);

// Rewards that the same ranks earn.
struct Band {
    std::uint32_t Start, End;          // both belong to it
    std::vector<MasterReward> Rewards;
};
std::vector<Band> Bands(std::uint32_t rewardGroupId, std::optional<std::uint32_t> division = {});     // else of all divisions

std::optional<MasterReward> ForLogin(std::uint32_t rewardGroupId, std::uint32_t loginCount);    // from 1

}    // namespace RewardGroups

}    // namespace Qm
