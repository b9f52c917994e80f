/*
 * Holds the mallets' results in one list for the whole program, so that they outlast the change of
 * scene. SetData and SetDummyData replace that list, and both choose the icons through
 * GetMoneyIconType.
 */
#include "client/rewards/draws/KozuchiCommon.h"

#include "client/master/MasterData.h"
#include "client/master/tables/Store.h"
#include "client/platform/Platform.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"

namespace KozuchiCommon {

namespace {

std::vector<ResultElm> _results;

}    // namespace

void SetData(const Qm::WorkData::WorkNodeDic<Qm::WorkData::Result::Common::KozuchiResultWork>& results) {
    _results.clear();
    for (auto result : results) {
        ResultElm mallet{result.KozuchiId(), result.TapNum(), {}};
        // Other kinds of reward and amounts of 0 are left out. A mallet without any money still
        // gets its entry.
        for (auto reward : result.Rewards())
            if (reward.RewardCat1() == CSDEF::REWARD::CATE::MONEY && reward.RewardValue() != 0)
                mallet.Moneys.push_back({reward.RewardValue(), GetMoneyIconType(mallet.KozuchiId, reward.RewardValue())});
        _results.push_back(std::move(mallet));
    }
}

// This is the shared list itself, which the next SetData rewrites. Whoever awaits while going
// through it needs a copy.
const std::vector<ResultElm>& GetResults() { return _results; }

MoneyIcon GetMoneyIconType(std::uint32_t kozuchiId, std::uint32_t value) {
    if (value == 0 || !Qm::MasterData::Kozuchi.Exists(kozuchiId)) return MoneyIcon::None;
    const auto mallet = Qm::MasterData::Kozuchi[kozuchiId];
    // Both thresholds are inclusive: with 1000 and 3000, a value of 1000 is a Coin, 1001 a Bill
    // and 3001 a Banknote.
    if (value <= mallet.ThresholdLow()) return MoneyIcon::Coin;
    return value <= mallet.ThresholdHigh() ? MoneyIcon::Bill : MoneyIcon::Banknote;
}

void SetDummyData() {
    if (!Device::IsDevelopmentBuild) return;
    constexpr std::uint32_t MALLET = 1, VALUES[] = {500, 1500, 5000};
    _results.clear();
    for (const std::uint32_t drops : {8u, 21u, 6u}) {
        // Taps for three drops each, rounded up: 8, 21 and 6 drops give 3, 7 and 2.
        ResultElm mallet{MALLET, (drops + 2) / 3, {}};
        for (std::uint32_t i = 0; i < drops; ++i) mallet.Moneys.push_back({VALUES[i % 3], GetMoneyIconType(MALLET, VALUES[i % 3])});
        _results.push_back(std::move(mallet));
    }
}

}    // namespace KozuchiCommon
