#pragma once

#include "client/workdata/enums/Reward.h"

#include <cstdint>
#include <string>
#include <vector>

namespace Qm { struct MasterReward; struct MasterRewardProb; }
namespace Qm::WorkData::Common { struct RewardWork; }
namespace Qm::WorkData::Result::Common { struct EpRewardDetailWork; }

namespace EventCommon {

using CSDEF::REWARD::CATE;

// "Boots x3", as events write it. Money always has its number.
std::string GetRewardName(CATE cat1, std::uint32_t cat2, std::uint32_t cat3, std::uint32_t num, bool isAppendNum);

// A reward, wherever it is told of.
struct RewardData {
    CATE Cat1 = CATE::NONE;
    std::uint32_t Cat2 = 0, Cat3 = 0, Num = 0;
    bool IsMail = false;               // goes to the present box
    bool IsHighlight = false;

    static RewardData Of(const Qm::MasterReward& reward);
    static RewardData Of(const Qm::MasterRewardProb& reward);
    static RewardData Of(const Qm::WorkData::Common::RewardWork& reward, bool isHighlight = false);
    static RewardData Of(const Qm::WorkData::Result::Common::EpRewardDetailWork& box);    // the card that was drawn, if one was
    static std::vector<RewardData> AllOf(const auto& rewards) {
        std::vector<RewardData> all;
        for (const auto& reward : rewards) all.push_back(Of(reward));
        return all;
    }

    // Those of one kind together, in the order in which they first appear.
    static std::vector<RewardData> Summed(const std::vector<RewardData>& rewards, bool isMailApart = false);

    std::string GetRewardName(bool isAppendNum) const {
        return EventCommon::GetRewardName(Cat1, Cat2, Cat3, Num, isAppendNum);
    }
    bool IsCategoryEqual(const RewardData& other) const {
        return Cat1 == other.Cat1 && Cat2 == other.Cat2 && Cat3 == other.Cat3;
    }
};

}    // namespace EventCommon
