/*
 * Reads the reward table anew at each call and keeps nothing. Of gathers a group in table order
 * and ByStart sorts it by where its ranges start. The search for the next reward and the log-in
 * rewards build on the sorted rows, the bands on the unsorted ones.
 */
#include "client/master/RewardGroups.h"

#include "client/master/MasterData.h"
#include "client/master/tables/Gacha.h"

using CSDEF::REWARD::RTYPE;

namespace Qm::RewardGroups {

namespace {

bool isOf(const MasterReward& reward, RTYPE type) { return RTYPE(reward.RewardRtype()) == type; }

// The first repeat that needs more points; none if it doesn't repeat.
std::optional<std::uint64_t> nextRepeat(const MasterReward& reward, std::uint64_t havePoint) {
    const std::uint64_t floor = reward.RewardRangeLoopFloor(), interval = reward.RewardRangeStart();
    if (floor > havePoint) return floor;
    // The line above makes sure that the subtraction can't wrap. With floor 1000, interval 300 and
    // 1600 points it is 1000 + (600 / 300 + 1) * 300 = 1900: a threshold just reached isn't
    // offered again.
    return interval ? std::optional(floor + ((havePoint - floor) / interval + 1) * interval) : std::nullopt;
}

}    // namespace

std::vector<MasterReward> Of(std::uint32_t rewardGroupId) {
    std::vector<MasterReward> rewards;
    if (!rewardGroupId) return rewards;
    for (auto reward : MasterData::Reward) if (reward.RewardGroupId() == rewardGroupId) rewards.push_back(reward);
    return rewards;
}

std::vector<MasterReward> ByStart(std::uint32_t rewardGroupId) {
    std::vector<MasterReward> rewards;
    for (auto& reward : Of(rewardGroupId))             // equal ones keep their order
        rewards.insert(std::ranges::upper_bound(rewards, reward.RewardRangeStart(), {}, &MasterReward::RewardRangeStart), reward);
    return rewards;
}

Next NextForPoints(std::uint32_t rewardGroupId, std::uint64_t havePoint) {
    Next next;
    std::uint64_t least = 0;
    // Offers must lie above havePoint, or the rest would wrap. Only fewer points replace an
    // earlier offer, so on a tie a NORMAL reward wins over a LOOP one.
    const auto offer = [&](const MasterReward& reward, std::uint64_t points) {
        if (!next.RewardId || points < least) next = {reward.Id(), (least = points) - havePoint};
    };
    const auto rewards = ByStart(rewardGroupId);
    for (auto& reward : rewards)
        if (isOf(reward, RTYPE::NORMAL) && reward.RewardRangeStart() > havePoint) offer(reward, reward.RewardRangeStart());
    for (auto& reward : rewards)
        if (isOf(reward, RTYPE::LOOP))
            if (const auto points = nextRepeat(reward, havePoint)) offer(reward, *points);
    return next;
}

std::vector<Band> Bands(std::uint32_t rewardGroupId, std::optional<std::uint32_t> division) {
    std::vector<Band> bands;
    for (auto& reward : Of(rewardGroupId)) {
        if (division && reward.OptValue1() != *division) continue;
        const auto start = reward.RewardRangeStart(), end = reward.RewardRangeEnd();
        const auto isIt = [&](const Band& band) { return band.Start == start && band.End == end; };
        auto band = std::ranges::find_if(bands, isIt);
        // The insert may move the bands, so band has to be taken from what it returns.
        if (band == bands.end()) band = bands.insert(bands.end(), {start, end, {}});
        band->Rewards.push_back(reward);
    }
    return bands;
}

std::optional<MasterReward> ForLogin(std::uint32_t rewardGroupId, std::uint32_t loginCount) {
    const auto rewards = ByStart(rewardGroupId);
    // Counts places, not start values: with starts 1, 3 and 7, the second log-in earns the row
    // with 3.
    return loginCount >= 1 && loginCount <= rewards.size() ? std::optional(rewards[loginCount - 1]) : std::nullopt;
}

}    // namespace Qm::RewardGroups
