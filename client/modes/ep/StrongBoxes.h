// What the points of a match are worth: boxes that stand along the way to the most of them, and what is in them.
#pragma once

#include "client/common/events/RewardData.h"
#include "client/match/setup/EpReward.h"
#include "client/workdata/nodes/Card.h"

// The screen that opens them after it. It leads on as the match does, unless somebody has set another way for this time.
namespace EPRewardLottery {
inline std::optional<MatchDataManager::SceneInfo> Option;
inline double GaugeFullSec = 2;                    // that the whole gauge takes to fill: only developers try others
}

namespace StrongBoxes {

using EventCommon::RewardData;

struct NormaElm {
    CSDEF::REWARD::BOX box{};
    std::uint32_t ep = 0;                          // that opens it
};
std::vector<NormaElm> NormasOf(std::uint32_t epRewardId);

// What the boxes of a match can hold while these campaigns run, as the table has it. The same thing may be there more than once.
std::vector<RewardData> PrizesOf(std::uint32_t epRewardGroupId, const std::vector<std::uint32_t>& campaigns);

std::vector<RewardData> PossibleRewards();         // all that can be in those of the match that is being prepared, the best first

// What the server has drawn.
struct Drawn {
    RewardData reward;
    Qm::WorkData::Common::CardWork card;           // if it is one
    CSDEF::REWARD::BOX realBox{};                  // what its box was: some don't tell before
};
struct Result {
    std::uint32_t winEp = 0, maxEp = 0;
    std::vector<NormaElm> normas;
    std::vector<Drawn> rewards;                    // by box
};
Result ReadResult();                               // of the match that has ended

}    // namespace StrongBoxes
