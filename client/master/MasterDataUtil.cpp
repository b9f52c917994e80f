/*
 * Picks the rows of one group that count while certain campaigns run, in a single pass that keeps
 * the order of the table. Both lookups share that pass; one gives back what is left, the other its
 * first row or none.
 */
#include "client/master/MasterDataUtil.h"

#include "client/master/tables/Gacha.h"

namespace Qm::MasterDataUtil {

namespace {

template <class T>
std::vector<T> rowsOf(const MasterDataAccessor<T>& table, std::uint32_t (T::*groupOf)() const, std::uint32_t group,
                      const std::vector<std::uint32_t>& campaigns) {
    std::vector<T> rows;
    std::uint32_t highest = 0;
    for (auto row : table) {
        const auto campaign = row.CampaignId();
        if ((row.*groupOf)() != group || campaign < highest) continue;
        // Checked before highest is raised, so a campaign that doesn't run can't push out the
        // ordinary rows.
        if (campaign && std::ranges::find(campaigns, campaign) == campaigns.end()) continue;
        // The exchange gives the old highest. With 5 running, campaigns 0, 5, 0, 5 leave the two
        // rows of 5.
        if (campaign > std::exchange(highest, campaign)) rows.clear();
        rows.push_back(row);
    }
    return rows;
}

}    // namespace

std::vector<MasterRewardProb> GetList(const MasterDataAccessor<MasterRewardProb>& table, std::uint32_t rewardProbGroupId,
                                      const std::vector<std::uint32_t>& availableCampaignIds) {
    return rowsOf(table, &MasterRewardProb::RewardProbGroupId, rewardProbGroupId, availableCampaignIds);
}

std::optional<MasterEpReward> Get(const MasterDataAccessor<MasterEpReward>& table, std::uint32_t epRewardGroupId,
                                  const std::vector<std::uint32_t>& availableCampaignIds) {
    const auto rows = rowsOf(table, &MasterEpReward::EpRewardGroupId, epRewardGroupId, availableCampaignIds);
    return rows.empty() ? std::nullopt : std::optional(rows[0]);
}

}    // namespace Qm::MasterDataUtil
