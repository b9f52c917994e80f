// Rows that a running campaign replaces. In a group, those of the highest campaign that runs count; the ordinary ones
// belong to campaign 0.
#pragma once

#include "client/master/MasterData.h"

#include <optional>

namespace Qm::MasterDataUtil {

std::vector<MasterRewardProb> GetList(const MasterDataAccessor<MasterRewardProb>& table, std::uint32_t rewardProbGroupId,
                                      const std::vector<std::uint32_t>& availableCampaignIds);
std::optional<MasterEpReward> Get(const MasterDataAccessor<MasterEpReward>& table, std::uint32_t epRewardGroupId,
                                  const std::vector<std::uint32_t>& availableCampaignIds);

}    // namespace Qm::MasterDataUtil
