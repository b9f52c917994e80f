/*
 * Tells what a match costs and what it brings. Before the match the answers come from the current
 * mode, its running campaigns and the master tables, or from the server's answer to the start once
 * there is one. Afterwards they are read from the reported result, where each mode keeps its end
 * under its own name and endOf finds it. For a mode without draws the reward is 0 or an empty
 * node.
 */
#include "client/match/setup/EpReward.h"

#include "client/master/MasterDataUtil.h"
#include "client/master/tables/Gacha.h"
#include "client/match/setup/ResultInfo.h"
#include "client/net/HxTime.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/enums/Campaign.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"

namespace MatchDataManager {

using Qm::MasterData;
using Qm::WorkData::Work;

namespace {

// What the ends of all modes have in common, each below the mode's own name.
struct EndMatchWork : Qm::WorkData::WorkNode {
    CHILD(Qm::WorkData::Result::Common::EpRewardWork, EpReward)
    CHILD(Qm::WorkData::Result::Common::ExpRewardWork, ExpReward)
    CHILD(Qm::WorkData::Result::Common::TFormationExpRewardWork, TFormationExpReward)
};

// Goes from the reported result's mode to the mode's own name and then to "EndMatch". The type has
// to be that of the match reported.
EndMatchWork endOf(CSDEF::MATCH::TYPE type) {
    return EndMatchWork{{Qm::WorkData::WorkNode(reported.after.Result().Mode(), ModeOf(type).result), "EndMatch"}};
}

}    // namespace

std::vector<std::uint32_t> RunningCampaigns(const CampaignWorks& campaigns) {
    const auto now = Qm::HxTime::GetNowJST();
    std::vector<std::uint32_t> ids;
    for (const auto each : campaigns) if (each.StartDt() <= now && now < each.EndDt()) ids.push_back(each.CampaignId());
    return ids;
}

// Campaigns tell what part of the stamina is paid, in percent.
std::uint32_t DiscountedGp(std::uint32_t gp, const CampaignWorks& campaigns) {
    // The first running campaign of this kind decides, and further ones aren't added to it. The
    // price is rounded up: 15 at 50 percent is 7.5, so 8 are paid.
    for (const auto id : RunningCampaigns(campaigns)) {
        const auto campaign = MasterData::Campaign[id];
        if (CSDEF::CAMPAIGN::CAT(campaign.CampaignCat()) == CSDEF::CAMPAIGN::CAT::CONSUME_GP_BONUS)
            return std::uint32_t(std::ceil(float(gp * campaign.Value1()) / 100));
    }
    return gp;
}

std::uint32_t GetEpRewardGroupId() { return CurrentMode().epRewardGroup(); }
CampaignWorks GetCampaignWks() { return CurrentMode().campaigns ? CurrentMode().campaigns() : CampaignWorks(); }

std::uint32_t GetEpRewardId() {
    if (!ModeOf(Current.type).hasEpReward) return 0;
    // Once the server has answered the start, its row counts, even if a campaign has begun or
    // ended since.
    if (startInfo.startMatchWork) return startInfo.startMatchWork->EpRewardId();
    const auto row = Qm::MasterDataUtil::Get(MasterData::EpReward, GetEpRewardGroupId(), RunningCampaigns(GetCampaignWks()));
    return row ? std::uint32_t(row->Id()) : 0;
}

Qm::WorkData::Result::Common::EpRewardWork GetResultEPReward() {
    // The type comes from the draw's own switch and not from Current, so the switch has to be set
    // before this is asked.
    const auto type = EPRewardLottery::SwitchData.matchType;
    return ModeOf(type).hasEpReward ? endOf(type).EpReward() : Qm::WorkData::Result::Common::EpRewardWork();
}

Qm::WorkData::WorkNodeDic<Qm::WorkData::Common::UserCardIdWork> GetUserCardIdsForExp() { return endOf(Current.type).ExpReward().UserCardIds(); }

std::vector<std::uint32_t> GetTFormationIdsForExp() {
    std::vector<std::uint32_t> ids;
    // Zeros and repeats are dropped, and the order stays: 0, 3, 5, 3 gives 3, 5.
    for (const auto id : Qm::WorkData::WorkUtil::GetUintValues(endOf(Current.type).TFormationExpReward().FormationIds()))
        if (id && std::ranges::find(ids, id) == ids.end()) ids.push_back(id);
    return ids;
}

std::uint32_t GetParamTotal(SIDE side) { return LocalCardData::TotalOf(startInfo.Team(side).deckInfo.Params); }

}    // namespace MatchDataManager
