// What a match brings: the draws that its points earn, and who has learnt in it.
#pragma once

#include "client/master/MasterData.h"
#include "client/match/setup/MatchMode.h"

namespace Qm::WorkData::Common { struct CampaignWork; struct UserCardIdWork; }
namespace Qm::WorkData::Result::Common { struct EpRewardWork; }

namespace MatchDataManager {

using CampaignWorks = Qm::WorkData::WorkNodeDic<Qm::WorkData::Common::CampaignWork>;
std::vector<std::uint32_t> RunningCampaigns(const CampaignWorks& campaigns);   // now, by their ids; a campaign's last moment isn't part of it
std::uint32_t DiscountedGp(std::uint32_t gp, const CampaignWorks& campaigns);  // what is paid of it while they run

std::uint32_t GetEpRewardGroupId();                // 0: points bring no draws
CampaignWorks GetCampaignWks();                    // that may change them
std::uint32_t GetEpRewardId();                     // the row of MasterEpReward; 0 without one

// Of the server's answer to the end of the match.
Qm::WorkData::Result::Common::EpRewardWork GetResultEPReward();
Qm::WorkData::WorkNodeDic<Qm::WorkData::Common::UserCardIdWork> GetUserCardIdsForExp();
std::vector<std::uint32_t> GetTFormationIdsForExp();

std::uint32_t GetParamTotal(SIDE side);

}    // namespace MatchDataManager

namespace EPRewardLottery {
struct Switch {
    CSDEF::MATCH::TYPE matchType{};
};
inline Switch SwitchData;                          // of the match whose points are drawn with, and which leads on from there
}
