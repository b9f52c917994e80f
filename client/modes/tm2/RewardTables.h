// What the cup brings, from the tables: by rank, by score, for followers, and for each match.
#pragma once

#include "client/common/events/RewardData.h"
#include "client/modes/tm2/Tournament.h"

namespace tm2 {

struct Reward : EventCommon::RewardData { std::uint32_t Option = 0; };

// All who are in a range of ranks get these, or all who have reached a score.
struct RewardInfo {
    std::uint32_t RangeStart = 0, RangeEnd = 0;
    std::vector<Reward> Rewards;
};

// Empty where there is nothing. Ids and numbers are those of the cup.
namespace RewardFacade {
std::vector<RewardInfo> GetBestScore(std::uint32_t rewardGroupId);
std::vector<RewardInfo> GetRankFinal(std::uint32_t tmId, std::uint32_t tmNo);
std::vector<RewardInfo> GetRankFuture(std::uint32_t tmId, std::uint32_t tmNo);
std::vector<RewardInfo> GetGift(std::uint32_t tmId, std::uint32_t tmNo);                        // for followers
std::vector<RewardInfo> GetMatchPlay(std::uint32_t tmId, std::uint32_t tmNo, STAGE stage);      // coins for each match, here and below
std::vector<RewardInfo> GetMatchWin(std::uint32_t tmId, std::uint32_t tmNo, STAGE stage);
}    // namespace RewardFacade

}    // namespace tm2
