/*
 * Turns experience into levels and back by the level rows of the master data. levelsOf gathers the
 * rows of one rarity and series in order, and the lookups by level or by experience work on that
 * list. Limit breaks enter through GetLevelMax, which caps what GetLevel and GetLevelExpList give.
 * Levels from excitement points are separate: they walk a table that is the same for all cards, up
 * to the highest level of the rarity and series.
 */
#include "client/common/cards/CardLevel.h"

#include "client/common/cards/OwnCard.h"
#include "client/master/ExMasterCardGrowth.h"
#include "client/master/MasterData.h"
#include "client/master/MasterList.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/CardGrowth.h"
#include "client/workdata/nodes/Card.h"

namespace Qm::CardUtil {

namespace {

// One level of a rarity and series; exp is the total it takes, not the step from the level before.
struct Level {
    std::uint64_t exp;
    std::uint32_t level;
    std::int32_t id;       // of its row
};
using Levels = std::vector<Level>;    // from the lowest; levels begin with 1 and leave none out

// Kept, as lists of cards ask again and again.
const Levels& levelsOf(std::uint32_t rarity, std::uint32_t series) {
    static KeptByRow<Levels> kept;
    // The key packs both numbers, so series must stay below 65536. Rarity 5 and series 3 give 5 *
    // 65536 + 3 = 327683.
    return kept.Of(std::int32_t(series | rarity << 16), [&] {
        Levels levels;
        for (auto& row : ExMasterCardLevel::Gets(rarity, series))
            levels.push_back({row.ReqCardExp(), row.CardLevel(), row.Id()});
        // find takes its index from the level and GetLevel searches by exp, so both depend on this
        // order.
        std::ranges::sort(levels, {}, &Level::level);
        return levels;
    });
}

const Levels& levelsOf(std::uint32_t cardId) {
    const auto card = MasterData::Card[cardId];
    return levelsOf(card.CardRarityId(), card.CardSeriesId());
}

// Level 1 is at index 0. Levels outside the list, 0 included, give null.
const Level* find(const Levels& levels, std::uint32_t level) {
    return level >= 1 && level <= levels.size() ? &levels[level - 1] : nullptr;
}

}    // namespace

std::uint32_t GetLevelMax(std::uint32_t cardId, std::uint32_t lbCnt) {
    const auto card = MasterData::Card[cardId];
    const auto rarity = ExMasterCardRarity::Get(card.CardRarityId(), card.CardSeriesId());
    // If the rarity allows 60, 3 limit breaks give 63, while 12 count as 10 and give 70.
    return rarity.MaxCardLevel() + std::min(lbCnt, LB_NUM_MAX) * LB_UP_LEVEL;
}

std::uint32_t GetLevel(std::uint32_t cardId, std::uint64_t exp, std::uint32_t lbCnt) {
    const auto& levels = levelsOf(cardId);
    // The search below needs at least one level to point at.
    if (levels.empty()) return 0;
    // Finds the first level that needs more than exp; the one before it is reached. If levels need
    // 0, 100 and 250, an exp of 100 gives level 2. Below the need of the first level, the first
    // still counts.
    const auto next = std::ranges::upper_bound(levels, exp, {}, &Level::exp);
    const auto& reached = next == levels.begin() ? *next : *std::prev(next);
    // Experience can go beyond what the limit breaks allow, but the level can't.
    return std::min(reached.level, GetLevelMax(cardId, lbCnt));
}

std::uint64_t GetExp(std::uint32_t cardId, std::uint32_t level) {
    const auto* found = find(levelsOf(cardId), level);
    return found ? found->exp : 0;
}

std::optional<MasterCardLevel> GetMasterCardLevel(std::uint32_t rarity, std::uint32_t series, std::uint32_t level) {
    const auto* found = find(levelsOf(rarity, series), level);
    return found ? std::optional(MasterData::CardLevel[found->id]) : std::nullopt;
}

std::uint32_t GetLbCnt(std::uint32_t cardId, std::uint32_t level) {
    const auto base = GetLevelMax(cardId, 0);
    // Raising level to base first keeps the unsigned difference from wrapping: with a base of 60,
    // level 58 gives 0 and 63 gives 3. The difference is the count of limit breaks just because
    // LB_UP_LEVEL is 1.
    return std::max(level, base) - base;
}

std::map<std::uint32_t, std::uint64_t> GetLevelExpList(std::uint32_t cardId, std::uint32_t lbCnt) {
    const auto max = GetLevelMax(cardId, lbCnt);
    std::map<std::uint32_t, std::uint64_t> list;
    for (auto& level : levelsOf(cardId)) {
        if (level.level > max) break;
        list[level.level] = level.exp;
    }
    return list;
}

bool IsTrainable(std::uint64_t userCardId) {
    const auto card = GetUserCard(userCardId);
    return card.Exists() && card.Level() < GetLevelMax(card.CardId(), card.LbCnt());
}

EpLevel GetEpLevel(std::uint32_t epTotal, std::uint32_t rarity, std::uint32_t series) {
    const auto max = ExMasterCardRarity::Get(rarity, series).MaxCardEpLevel();
    std::uint64_t reached = 0;
    for (std::uint32_t level = 0; level <= max; ++level) {
        const std::uint64_t needed = MasterData::CardEpLevel[level].ReqCardEpp();
        // Needs are totals, so the gauge spans two of them: with needs of 0, 100 and 250, a total
        // of 120 gives level 1 with 20 of 150 gathered. Level 0 has none below it, and the
        // conditions keep level - 1 from wrapping.
        if (epTotal < needed) return {level ? level - 1 : 0, level ? epTotal - reached : 0, needed - reached};
        reached = needed;
    }
    return {max, 0, 0};
}

std::map<std::uint32_t, std::uint64_t> GetEpLevelList(std::uint32_t cardId) {
    const auto card = MasterData::Card[cardId];
    const auto max = ExMasterCardRarity::Get(card.CardRarityId(), card.CardSeriesId()).MaxCardEpLevel();
    std::map<std::uint32_t, std::uint64_t> list;
    for (std::uint32_t level = 0; level <= max; ++level) list[level] = MasterData::CardEpLevel[level].ReqCardEpp();
    return list;
}

}    // namespace Qm::CardUtil
