/*
 * Answers questions about a reward from its category and ids: name, description, how many are
 * held, how many fit. Nearly all of them first resolve a reward that merely points to a table row,
 * then ask the entry that KindOf has for its category. Where that entry leaves something out, a
 * text key or a default steps in, and some gaps are logged.
 */
#include "client/common/rewards/ItemUtil.h"

#include "client/common/rewards/RewardKinds.h"
#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Gacha.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"

#include <optional>

namespace Qm::ItemUtil {

namespace {

constexpr std::uint32_t UNLIMITED = 0xffffffff;

// The reward that is meant; none if no row describes it.
std::optional<Reward> resolve(Reward reward) {
    constexpr int MOST_STEPS = 8;                          // rows may name each other in a circle
    // Follows up to eight rows; if the reward still points to another one then, there is none. The
    // number in the last row replaces the one that was passed in.
    for (int step = 0; reward.cate == CATE::REWARD_ID; ++step) {
        if (step == MOST_STEPS || !MasterData::Reward.Exists(reward.id)) return std::nullopt;
        const auto row = MasterData::Reward[reward.id];
        reward = {row.RewardCat1Id(), row.RewardCat2Id(), row.RewardCat3Id(), row.RewardNum()};
    }
    return reward;
}

std::string numberedKey(std::string_view pattern, const Reward& reward) {
    // Each part is padded to three digits: 5, 12 and 0 end the name key in 005012000.
    return Format(pattern, std::uint32_t(reward.cate), reward.id, reward.subId);
}

void logUnknown(std::string_view what, CATE cate) {
    Log(Format("アイテムの{0}処理が実装されていません。必ず実装してください({1})", what, NameOf(cate)));
}

}    // namespace

std::string GetRewardName(CATE cate1, std::uint32_t cate2, std::uint32_t cate3, std::uint64_t option, std::uint32_t number) {
    const auto reward = resolve({cate1, cate2, cate3, number, (option & 1) != 0});
    if (!reward) return "";
    const auto& kind = KindOf(reward->cate);
    return kind.name ? kind.name(*reward) : TextResources::GetText(numberedKey("REWARD_NAME__{0:D3}{1:D3}{2:D3}", *reward));
}

std::string GetRewardDesc(CATE cate1, std::uint32_t cate2, std::uint32_t cate3) {
    const auto reward = resolve({cate1, cate2, cate3});
    if (!reward) return "";
    if (const auto desc = KindOf(reward->cate).desc) return desc(*reward);
    const std::string key = numberedKey("REWARD_NAME__DESC_{0:D3}{1:D3}{2:D3}", *reward);
    // A missing description is normal, so the key is checked first and the answer may be empty.
    return TextResources::IsExistKey(key) ? TextResources::GetText(key) : "";
}

std::string GetRewardObtain(CATE cate1, std::uint32_t cate2, std::uint32_t cate3) {
    const auto reward = resolve({cate1, cate2, cate3});
    return reward && reward->cate == CATE::ITEM ? ItemObtain(*reward) : "";
}

Have GetRewardHaveNum(CATE cate1, std::uint32_t cate2, std::uint32_t cate3) {
    const auto reward = resolve({cate1, cate2, cate3});
    if (!reward) return {};
    const auto& kind = KindOf(reward->cate);
    if (kind.held == Held::UNKNOWN) logUnknown("個数取得", reward->cate);
    // An unknown kind is logged but still treated as counted.
    return {kind.have ? kind.have(*reward) : 0, kind.held == Held::COUNTED || kind.held == Held::UNKNOWN};
}

std::uint32_t GetRewardMaxHaveNum(CATE cate1, std::uint32_t cate2, std::uint32_t cate3) {
    const auto reward = resolve({cate1, cate2, cate3});
    if (!reward) return UNLIMITED;
    if (reward->cate == CATE::CARD) return WorkData::Work::User().CardMax();
    if (reward->cate == CATE::ITEM) return ItemMax(*reward).value_or(UNLIMITED);
    // A maximum of 0 in the entry means that none is given, so it is logged and taken as
    // unlimited.
    if (const auto max = KindOf(reward->cate).max) return max;
    logUnknown("最大値取得", reward->cate);
    return UNLIMITED;
}

bool CheckItemGetMax(std::uint32_t add, CATE cate1, std::uint32_t cate2, std::uint32_t cate3) {
    const auto reward = resolve({cate1, cate2, cate3});
    // What can't be resolved, or is held once, never counts as over the limit here.
    if (!reward || KindOf(reward->cate).held == Held::ONCE) return false;
    const std::uint64_t have = GetRewardHaveNum(reward->cate, reward->id, reward->subId).num;
    // Added in 64 bits, so the sum doesn't wrap at 32. Reaching the limit exactly is fine: with 95
    // held and a maximum of 100, adding 5 gives false and 6 gives true.
    return have + add > GetRewardMaxHaveNum(reward->cate, reward->id, reward->subId);
}

bool CheckItemBulkGet(CATE cate1, std::uint32_t cate2) {
    const auto reward = resolve({cate1, cate2, 0});
    // A reward that can't be resolved doesn't prevent receiving in bulk, nor does an unknown kind;
    // only NO does.
    if (!reward) return true;
    const Bulk bulk = KindOf(reward->cate).bulk;
    if (bulk == Bulk::UNKNOWN) logUnknown("一括受け取り", reward->cate);
    return bulk != Bulk::NO;
}

// Takes the category as it is given, without resolving it, so a REWARD_ID has the priority of its
// own entry.
int GetRewardPriority(CATE cate1) { return KindOf(cate1).priority; }

}    // namespace Qm::ItemUtil
