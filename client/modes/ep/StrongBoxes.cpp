/*
 * Reads box thresholds and prizes from the master tables, and the drawn rewards from the server's
 * reply. Two paths lead through it. For a match in preparation, PossibleRewards takes the prizes
 * that PrizesOf finds, drops repeats and sorts the rest by rankOf. For one that has ended,
 * ReadResult lists the thresholds through NormasOf and pairs them by place with the rewards drawn.
 * Nothing is stored here: the functions build their lists anew.
 */
#include "client/modes/ep/StrongBoxes.h"

#include "client/common/rewards/ItemUtil.h"
#include "client/master/MasterData.h"
#include "client/master/MasterDataUtil.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/Gacha.h"
#include "client/master/tables/Store.h"
#include "client/workdata/enums/Item.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"

using Qm::MasterData;
using CSDEF::REWARD::CATE;

namespace {

std::int64_t priorityOf(CSDEF::ITEM::CATE kind, std::uint32_t id) {
    using enum CSDEF::ITEM::CATE;
    // Item kinds without a case here tie at 0, and then the number decides in rankOf.
    switch (kind) {
        case CARD_EXP: return MasterData::ItemCardExp[id].OrderPriority();
        case SP_SKILL_MATERIAL: return MasterData::ItemSkillMaterial[id].OrderPriority();
        case PARAM_RECOVERY: return MasterData::ItemRecovery[id].OrderPriority();
        default: return 0;
    }
}

// Larger ones come first. Within a kind of rewards the better ones do, and then the larger number.
using Rank = std::array<std::int64_t, 4>;
// Arrays compare element by element, and places that a case leaves out are 0. The ids are signed
// 64-bit numbers, so that -id puts the smaller id first: of items 2 and 5, -2 is larger than -5.
Rank rankOf(const EventCommon::RewardData& reward) {
    const std::int64_t kind = Qm::ItemUtil::GetRewardPriority(reward.Cat1), id = reward.Cat2, number = reward.Num;
    switch (reward.Cat1) {
        case CATE::CARD: return {kind, MasterData::Card[reward.Cat2].CardGrade(), id, number};
        case CATE::ITEM: return {kind, -id, priorityOf(CSDEF::ITEM::CATE(reward.Cat2), reward.Cat3), number};
        case CATE::CARD_LOTTERY: return {kind, MasterData::CardLottery[reward.Cat2].OrderPriority(), number};
        case CATE::STORE_COIN: return {kind, -id, number};
        case CATE::UNIFORM: case CATE::EMBLEM: case CATE::STAMP: case CATE::FORMATION: return {kind, id, number};
        default: return {kind, number};
    }
}

}    // namespace

namespace StrongBoxes {

std::vector<NormaElm> NormasOf(std::uint32_t epRewardId) {
    std::vector<NormaElm> normas;
    if (!MasterData::EpReward.Exists(epRewardId)) return normas;
    const auto row = MasterData::EpReward[epRewardId];
    const auto& boxes = row.GetEpRewardBoxCats();
    // A zero marks a place without a box. The points are read at the same i, not at the place in
    // the new list: with boxes {3, 0, 4} the second norma gets the third value.
    for (std::size_t i = 0; i < boxes.size(); ++i) if (boxes[i]) normas.push_back({CSDEF::REWARD::BOX(boxes[i]), row.GetNormaEps()[i]});
    return normas;
}

// The boxes name columns of chances.
std::vector<RewardData> PrizesOf(std::uint32_t epRewardGroupId, const std::vector<std::uint32_t>& campaigns) {
    std::vector<RewardData> prizes;
    const auto boxes = Qm::MasterDataUtil::Get(MasterData::EpReward, epRewardGroupId, campaigns);
    if (!boxes) return prizes;
    for (const auto& prize : Qm::MasterDataUtil::GetList(MasterData::RewardProb, boxes->RewardProbGroupId(), campaigns)) {
        const auto& chances = prize.GetRewardProbs();
        // Columns count from 1 and 0 names none, so column 3 reads chances[2]. One chance above
        // zero is enough.
        if (std::ranges::any_of(boxes->GetRewardProbCols(), [&](auto column) { return column && column <= chances.size() && chances[column - 1]; }))
            prizes.push_back(RewardData::Of(prize));
    }
    return prizes;
}

std::vector<RewardData> PossibleRewards() {
    std::vector<RewardData> rewards;
    for (const auto& reward : PrizesOf(MatchDataManager::GetEpRewardGroupId(), MatchDataManager::RunningCampaigns(MatchDataManager::GetCampaignWks()))) {
        // The number and the highlight count too: one piece and five pieces of the same item stay
        // two entries.
        const auto isSame = [&](auto& other) { return other.IsCategoryEqual(reward) && other.Num == reward.Num && other.IsHighlight == reward.IsHighlight; };
        if (std::ranges::none_of(rewards, isSame)) rewards.push_back(reward);
    }
    std::ranges::sort(rewards, std::ranges::greater(), rankOf);
    return rewards;
}

Result ReadResult() {
    const auto won = MatchDataManager::GetResultEPReward();
    Result result{.winEp = won.Ep(), .normas = NormasOf(won.EpRewardId())};
    // The largest threshold is looked for, so the rows needn't be in order. Without normas maxEp
    // stays 0.
    for (auto& norma : result.normas) result.maxEp = std::max(result.maxEp, norma.ep);
    for (const auto each : won.EpRewardDetails()) {
        Drawn drawn{RewardData::Of(each)};
        drawn.reward.Num = each.Reward().RewardValue();
        drawn.reward.IsMail = each.Reward().IsMail();
        drawn.reward.IsHighlight = MasterData::RewardProb.Exists(each.RewardProbId()) && MasterData::RewardProb[each.RewardProbId()].IsHighlight();
        // For other categories the card stays empty.
        if (drawn.reward.Cat1 == CATE::CARD) drawn.card = DeepCopy(each.Card());
        const std::size_t place = result.rewards.size();
        // The first reward belongs to the first norma, and so on. If that box is UNKNOWN, the type
        // in the reply tells what it was.
        if (place < result.normas.size()) drawn.realBox = result.normas[place].box;
        if (drawn.realBox == CSDEF::REWARD::BOX::UNKNOWN) drawn.realBox = CSDEF::REWARD::BOX(each.RewardBoxType());
        result.rewards.push_back(std::move(drawn));
    }
    return result;
}

}    // namespace StrongBoxes
