/*
 * Makes up the senses that fill the roulettes around a result that is already settled.
 * CreateProductKnackIds draws the first set by weight from the master table, and Roulettes derives
 * further sets from it with TruncateProductKnackIds. The new sense is put in even if the table
 * lacks it, and each later step keeps it.
 */
#include "client/cards/growth/DecoySenses.h"

#include "client/master/MasterData.h"
#include "client/master/tables/CardSkill.h"
#include "engine/data/Random.h"

using CSDEF::SPSKILL::RANK;

namespace DecoySenses {

namespace {

struct KnackLotteryElm {
    std::uint32_t id;
    RANK rank;
    std::uint32_t prob;                            // 0: not again
};

RANK rankOf(std::uint32_t id) { return RANK(Qm::MasterData::CardKnack[id].CardKnackRank()); }

// Draws by weight among those that isIn accepts. The pointer leads into candidates, so the caller
// can set the weight to 0 and keep the element from being drawn again; null means that no weight
// was left.
KnackLotteryElm* lotteryKnack(std::vector<KnackLotteryElm>& candidates, auto isIn) {
    int total = 0;
    for (auto& each : candidates) if (isIn(each)) total += int(each.prob);
    if (total <= 0) return nullptr;
    int drawn = Random::Shared().Next(0, total);
    // With weights 5, 0 and 3 a draw of 6 leaves 1 after the first, passes over the second and
    // falls below 0 at the third.
    for (auto& each : candidates)
        if (isIn(each) && each.prob && (drawn -= int(each.prob)) < 0) return &each;
    return nullptr;
}

constexpr auto ANY = [](const KnackLotteryElm&) { return true; };

}    // namespace

Senses CreateProductKnackIds(std::uint32_t probGroupId, std::uint32_t rarity, std::uint32_t newKnackId) {
    std::vector<KnackLotteryElm> candidates;
    // Rarity counts from 1, and 0 is treated like 1. Rows with no chance at that rarity are left
    // out.
    for (auto row : Qm::MasterData::CardKnackProb)
        if (row.KnackProbGroupId() == probGroupId)
            if (const auto prob = row.GetProbs()[std::max(rarity, 1u) - 1]) candidates.push_back({row.KnackId(), rankOf(row.KnackId()), prob});
    if (std::ranges::find(candidates, newKnackId, &KnackLotteryElm::id) == candidates.end())
        candidates.push_back({newKnackId, rankOf(newKnackId), 1});    // the server knows better
    Senses senses;
    // Too few to fill the places without repeats: each candidate goes in once, and weighted draws
    // that leave the weights alone fill the rest. Five candidates get seven more draws.
    if (candidates.size() <= SELECT_KNACK_NUM) {
        for (auto& each : candidates) senses.push_back(each.id);
        while (senses.size() < SELECT_KNACK_NUM) {
            const auto* drawn = lotteryKnack(candidates, ANY);
            if (!drawn) break;
            senses.push_back(drawn->id);
        }
        return senses;
    }
    const auto take = [&](KnackLotteryElm* each) { if (each) senses.push_back(each->id), each->prob = 0; };
    // The search can't fail, because the new sense was added above if it was missing.
    take(&*std::ranges::find(candidates, newKnackId, &KnackLotteryElm::id));
    std::vector<RANK> ranks{rankOf(newKnackId)};
    for (auto& each : candidates) {                // one of every other rank at least
        if (std::ranges::count(ranks, each.rank)) continue;
        ranks.push_back(each.rank);
        take(lotteryKnack(candidates, [&](auto& other) { return other.rank == ranks.back(); }));
    }
    while (senses.size() < SELECT_KNACK_NUM) {
        auto* drawn = lotteryKnack(candidates, ANY);
        if (!drawn) break;
        take(drawn);
    }
    return senses;
}

Senses TruncateProductKnackIds(std::uint32_t newKnackId, const Senses& source, RANK rank) {
    Senses kept;
    std::ranges::copy_if(source, std::back_inserter(kept), [&](auto id) { return id == newKnackId || rankOf(id) > rank; });
    // An empty list has to leave here: the loop below would add nothing to it and never end.
    if (kept.size() == source.size() || kept.empty()) return kept;
    Senses pool = kept;
    std::ranges::shuffle(pool, Random::Shared());
    // Five kept senses become 10 with one whole copy of the pool, then 12 with its first two.
    while (kept.size() < SELECT_KNACK_NUM)
        kept.insert(kept.end(), pool.begin(), pool.begin() + std::ptrdiff_t(std::min(SELECT_KNACK_NUM - kept.size(), pool.size())));
    std::ranges::shuffle(kept, Random::Shared());
    return kept;
}

std::vector<Senses> Roulettes(std::uint32_t probGroupId, std::uint32_t rarity, std::uint32_t newKnackId) {
    const RANK rank = rankOf(newKnackId);
    // The second roulette drops ranks up to RANK(1) and the third up to RANK(2), each from the one
    // before it.
    const std::size_t count = rank == RANK::D ? 1 : rank == RANK::C ? 2 : 3;
    std::vector<Senses> roulettes{CreateProductKnackIds(probGroupId, rarity, newKnackId)};
    while (roulettes.size() < count) roulettes.push_back(TruncateProductKnackIds(newKnackId, roulettes.back(), RANK(roulettes.size())));
    return roulettes;
}

}    // namespace DecoySenses
