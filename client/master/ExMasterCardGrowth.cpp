/*
 * Looks up what a card's growth costs and yields. Rarity and level rows are sought by rarity and
 * series, coin costs by the rarities of the base and the trainer, and the limit break gauge comes
 * from the fixed bands below, by grade.
 */
#include "client/master/ExMasterCardGrowth.h"

#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/CardGrowth.h"

using Qm::MasterData;

namespace {

// A rarity's own rows stand under series 0.
template <class T>
std::vector<T> rowsOf(const Qm::MasterDataAccessor<T>& table, std::uint32_t rarity, std::uint32_t series) {
    std::vector<T> rows;
    for (auto row : table) if (row.CardRarityId() == rarity && row.CardSeriesId() == series) rows.push_back(row);
    // A series without rows is sought again as series 0. That second call can't recurse further,
    // so if it finds nothing either, the result is empty.
    return rows.empty() && series ? rowsOf(table, rarity, 0) : rows;
}

std::optional<Qm::MasterCardLimitBreakCost> costsOf(std::uint32_t baseRarity, std::uint32_t trainerRarity) {
    for (auto row : MasterData::CardLimitBreakCost)
        if (row.BaseCardRarityId() == baseRarity && row.TrainerCardRarityId() == trainerRarity) return row;
    return std::nullopt;
}

constexpr std::uint32_t COINS = 100;    // the tables count in hundreds

// From the card's grade on: the points that a card of this grade needs, and those that it gives for each limit break.
constexpr struct { std::uint32_t grade, needed, given; } BANDS[] = {
    {85, 300, 210}, {70, 150, 105}, {55, 100, 70}, {40, 50, 0}, {25, 25, 0}, {0, 10, 0}};
// The bands must stay in falling order, since the first one that the grade reaches wins: grade 72
// misses 85 and takes 70, with 150 needed and 105 given. The last starts at 0, so the search finds
// a band and can be dereferenced.
const auto& bandOf(const Qm::MasterCard& card) {
    return *std::ranges::find_if(BANDS, [grade = card.CardGrade()](auto& band) { return grade >= band.grade; });
}

}    // namespace

Qm::MasterCardRarity ExMasterCardRarity::Get(std::uint32_t rarity, std::uint32_t series) {
    const auto rows = rowsOf(MasterData::CardRarity, rarity, series);
    // Without a row under the series or under 0, the table is asked with the rarity as its key.
    return rows.empty() ? MasterData::CardRarity[rarity] : rows[0];
}

std::vector<Qm::MasterCardLevel> ExMasterCardLevel::Gets(std::uint32_t rarity, std::uint32_t series) {
    return rowsOf(MasterData::CardLevel, rarity, series);
}

std::uint32_t ExMasterCardLimitBreakCost::GetCost(std::uint32_t baseRarity, std::uint32_t trainerRarity, std::uint32_t lbCnt) {
    const auto row = costsOf(baseRarity, trainerRarity);
    // The first limit break is at index 0. A count of 0 costs as much as the first and one above
    // 10 as much as the tenth; an entry of 25 means 2500 coins. Without a row the cost is 0.
    return row ? row->GetLimitBreakCosts()[std::clamp(lbCnt, 1u, 10u) - 1] * COINS : 0;
}

std::uint32_t ExMasterCardLimitBreakCost::GetCostForGlory(std::uint32_t baseRarity, std::uint32_t trainerRarity) {
    const auto row = costsOf(baseRarity, trainerRarity);
    return row ? row->KnackAddCost() * COINS : 0;
}

std::uint32_t ExMasterCardLimitBreakCost::GetLbGaugeForMatchName(const MasterCard& trainer, std::uint32_t lbCnt) {
    const auto given = bandOf(trainer).given;
    // A trainer of grade 72 with 2 limit breaks gives 105 * 3 = 315. Below grade 55 the band gives
    // 0, and the result is 1 whatever the count.
    return given ? given * (lbCnt + 1) : 1;
}

std::uint32_t ExMasterCardLimitBreakCost::GetLbGaugeMax(const MasterCard& base) { return bandOf(base).needed; }
