/*
 * Looks up what a cup brings in the master tables and returns it as bands, each a range with its
 * rewards. Rank, gift and score rewards go through a reward group whose rows are sorted and
 * joined; for all but scores, the group's id comes from the row of the cup. Coins for matches are
 * single numbers in that row, picked by stage and wrapped as one band. A missing cup, stage or
 * group becomes 0 on the way and ends as an empty list.
 */
#include "client/modes/tm2/RewardTables.h"

#include "client/master/MasterData.h"
#include "client/master/tables/Gacha.h"
#include "client/master/tables/Stage.h"
#include "client/workdata/enums/CoinStore.h"

using namespace Qm;

namespace tm2::RewardFacade {

namespace {

// A row belongs to the one before it if it begins at the same place; of ranks also if it ends there.
std::vector<RewardInfo> bandsOf(std::uint32_t group, bool isCheckRangeEnd) {
    std::vector<MasterReward> rows;
    // Group 0 stands for none, which is also what valueOf() gives for an unknown cup, so it must
    // not match any row.
    for (const auto row : MasterData::Reward)
        if (group && row.RewardGroupId() == group) rows.push_back(row);
    // Rows are only compared with the last band, so those that begin at the same place have to be
    // neighbours. The id settles the order of rewards inside a band.
    std::ranges::sort(rows, {}, [](auto& row) { return std::pair(row.RewardRangeStart(), row.Id()); });
    std::vector<RewardInfo> bands;
    for (const auto& row : rows) {
        // Rows 1 to 1, 1 to 1 and 2 to 3 make two bands, the first with two rewards. For scores
        // the end mustn't count: rows from 100 and from 200 that both end at 0 would otherwise
        // become one band. The first row of a band sets its range.
        const bool isSame = !bands.empty() && (row.RewardRangeStart() == bands.back().RangeStart || (isCheckRangeEnd && row.RewardRangeEnd() == bands.back().RangeEnd));
        if (!isSame) bands.push_back({row.RewardRangeStart(), row.RewardRangeEnd(), {}});
        bands.back().Rewards.push_back({EventCommon::RewardData::Of(row), row.OptValue1()});
    }
    return bands;
}

using Column = std::uint32_t (*)(const MasterTm& row);
// The lambda captures nothing, so it converts to a plain function pointer and can stand in the
// constexpr table below.
#define COLUMN_OF(NAME) [](const MasterTm& row) -> std::uint32_t { return row.NAME(); }

std::uint32_t valueOf(std::uint32_t tmId, std::uint32_t tmNo, Column column) {
    for (const auto row : MasterData::Tm)
        if (row.TmId() == tmId && row.TmNo() == tmNo) return column(row);
    return 0;
}

struct StageCoins { STAGE stage; Column play, win; };
constexpr StageCoins STAGES[] = {
    {STAGE::Q_1ST_RY, COLUMN_OF(QualifiersMatchPlayCoins), COLUMN_OF(QualifiersMatchWinCoins)},
    {STAGE::Q_2ND_SF, COLUMN_OF(SemiFinalsMatchPlayCoins), COLUMN_OF(SemiFinalsMatchWinCoins)},
    {STAGE::Q_2ND_RY, COLUMN_OF(ExtraQualifiersMatchPlayCoins), COLUMN_OF(ExtraQualifiersMatchWinCoins)},
    {STAGE::FINAL_FN, COLUMN_OF(FinalsMatchPlayCoins), COLUMN_OF(FinalsMatchWinCoins)},
    {STAGE::FINAL_FT, COLUMN_OF(FuturesMatchPlayCoins), COLUMN_OF(FuturesMatchWinCoins)}};

// The member pointer chooses between the coins for playing and for winning, so both share one
// search. A stage that isn't in the table counts as 0 coins.
std::vector<RewardInfo> coinsOf(std::uint32_t tmId, std::uint32_t tmNo, STAGE stage, Column StageCoins::*kind) {
    const auto found = std::ranges::find(STAGES, stage, &StageCoins::stage);
    const std::uint32_t coins = found == std::end(STAGES) ? 0 : valueOf(tmId, tmNo, (*found).*kind);
    if (!coins) return {};
    // One band with one reward. Its range is 0 to 0, because the coins depend on neither rank nor
    // score.
    return {{0, 0, {{{.Cat1 = CSDEF::REWARD::CATE::STORE_COIN, .Cat2 = std::uint32_t(CSDEF::COIN_STORE::STORE_ID::TM), .Num = coins}}}}};
}

}    // namespace

using Bands = std::vector<RewardInfo>;

Bands GetBestScore(std::uint32_t rewardGroupId) { return bandsOf(rewardGroupId, false); }
Bands GetRankFinal(std::uint32_t tmId, std::uint32_t tmNo) { return bandsOf(valueOf(tmId, tmNo, COLUMN_OF(FinalsRankingRewardGroupId)), true); }
Bands GetRankFuture(std::uint32_t tmId, std::uint32_t tmNo) { return bandsOf(valueOf(tmId, tmNo, COLUMN_OF(FuturesRankingRewardGroupId)), true); }
Bands GetGift(std::uint32_t tmId, std::uint32_t tmNo) { return bandsOf(valueOf(tmId, tmNo, COLUMN_OF(FollowerRewardGroupId)), true); }
Bands GetMatchPlay(std::uint32_t tmId, std::uint32_t tmNo, STAGE stage) { return coinsOf(tmId, tmNo, stage, &StageCoins::play); }
Bands GetMatchWin(std::uint32_t tmId, std::uint32_t tmNo, STAGE stage) { return coinsOf(tmId, tmNo, stage, &StageCoins::win); }

}    // namespace tm2::RewardFacade
