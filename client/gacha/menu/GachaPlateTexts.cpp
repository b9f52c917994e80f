/*
 * Finds what the next draw costs and promises by matching table rows with the player's counters. A
 * counter holds what has happened so far, so the row that counts is the one whose value is the
 * counter plus one. Nothing is kept between calls, so the texts follow the counters as they stand.
 */
#include "client/gacha/menu/GachaPlateTexts.h"

#include "client/common/rewards/ItemUtil.h"
#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Gacha.h"
#include "client/net/HxTime.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/enums/Gacha.h"
#include "client/workdata/nodes/Gacha.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/text/Format.h"

using namespace Qm;
using CSDEF::REWARD::CATE, TextResources::GetText;

namespace gacha {

namespace {

auto workOf(std::uint32_t gachaId) { return WorkData::Work::Mode().Gacha().Gachas()[gachaId]; }

// "Money" tells its amount before its name, all others theirs behind it.
std::string rewardsOf(const MasterGachaReward& row) {
    // The four columns run in parallel and need at least as many entries as the first. Skipped
    // entries leave no separator, as " / " is only put behind text that is already there.
    std::string line;
    for (std::size_t i = 0; i < row.REWARD_CAT_1S().size(); ++i) {
        const CATE cat1 = row.REWARD_CAT_1S()[i];
        const std::uint32_t cat2 = row.REWARD_CAT_2S()[i], cat3 = row.REWARD_CAT_3S()[i], number = row.REWARD_NUMS()[i];
        if (cat1 == CATE::NONE || !number) continue;
        if (!line.empty()) line += " / ";
        line += cat1 == CATE::MONEY ? ItemUtil::GetRewardName(cat1, cat2, cat3, 0, number)
                                    : Format("{0}x{1}", ItemUtil::GetRewardName(cat1, cat2, cat3), number);
    }
    return line;
}

void addLine(std::string& lines, const std::string& line) {
    if (!line.empty()) lines += (lines.empty() ? "" : "\n") + line;
}

}    // namespace

// With a discount counter of 0 the row of value 1 applies: a price of 300 less 100 gives 200. The
// discount is capped at the price, as the unsigned difference would wrap below 0.
std::uint32_t PriceOf(std::uint32_t gachaId) {
    const std::uint32_t price = MasterData::Gacha[gachaId].ConsumeNum(), count = workOf(gachaId).FirstDiscountCnt();
    for (auto row : MasterData::GachaDiscount)
        if (row.GachaId() == gachaId && row.DiscountCounterValue() == count + 1) return price - std::min(price, row.DiscountNum());
    return price;
}

std::string ConditionOf(std::uint32_t gachaId) {
    if (!MasterData::Gacha.Exists(gachaId)) return {};
    const auto work = workOf(gachaId);
    std::string firstDraws, draws, firstRewards, rewards;
    for (auto row : MasterData::GachaLottery)
        if (row.GachaId() == gachaId && row.LotteryCounterValue() == (row.IsFirstCounter() ? work.FirstLotteryCnt() : work.LotteryCnt()) + 1)
            addLine(row.IsFirstCounter() ? firstDraws : draws, row.DispText());
    for (auto row : MasterData::GachaReward)
        if (row.GachaId() == gachaId && row.RewardCounterValue() == (row.IsFirstCounter() ? work.FirstRewardCnt() : work.RewardCnt()) + 1)
            addLine(row.IsFirstCounter() ? firstRewards : rewards, rewardsOf(row));
    // Texts of the first counter take the place of the regular ones, whereas the rewards of both
    // counters are told.
    std::string text = firstDraws.empty() ? draws : firstDraws;
    addLine(text, firstRewards);
    addLine(text, rewards);
    return text;
}

// A limit of 10 with 3 draws made gives -7. A limit of 1, or one that is used up, gives 0. Without
// a limit the step is told: with 5 draws in a lap and a lottery counter of 7 it stays at 5.
CountValue CountOf(std::uint32_t gachaId) {
    if (!MasterData::Gacha.Exists(gachaId)) return {};
    const auto row = MasterData::Gacha[gachaId];
    const auto work = workOf(gachaId);
    if (row.MaxPlayCount() >= 2 && work.PlayCnt() < row.MaxPlayCount()) return {int(work.PlayCnt()) - int(row.MaxPlayCount())};
    if (row.MaxPlayCount() || row.CountPerLap() < 2) return {};
    const std::uint32_t next = work.LotteryCnt() + 1;
    const bool repeatsLast = row.LotteryCounterResetCat() == std::uint32_t(CSDEF::GACHA::COUNTER_RESET_CAT::REPEAT_LAST_TIME);
    return {int(std::min(next, row.CountPerLap())), repeatsLast && next >= row.LotteryCounterLastValue()};
}

std::string LimitText(DateTime end) {
    return Format(GetText("TXT_PD__00024"), FormatDate(HxTime::TransLocal(end), GetText("TXT_PD__00026")), HxTime::GetLocalUtcOffsetSring(end));
}

}    // namespace gacha
