/*
 * Reads the senses and special skills of the player's cards, joining what the card's node holds
 * with the master tables. Ids and levels come as arrays in which the same index means the same
 * slot. Where a deck id is given, values that the deck has corrected stand in for the card's own.
 */
#include "client/common/cards/CardSkill.h"

#include "client/common/cards/OwnCard.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/CardSkill.h"
#include "client/workdata/nodes/Card.h"

namespace Qm::CardUtil {

using WorkData::Common::CardWork;

namespace {

// What the deck says of the card, or else the card itself.
auto inDeck(const CardWork& card, std::uint32_t deckId, auto read) {
    // Deck 0 means no deck. The reader is called with either a correction or the card, so it has
    // to be a generic lambda that uses members both have.
    const auto corrects = card.Corrects();
    return deckId && corrects.ContainsKey(deckId) ? read(corrects[deckId]) : read(card);
}

}    // namespace

std::array<std::uint32_t, 4> GetKnackIds(const CardWork& card, std::uint32_t deckId) {
    return inDeck(card, deckId, [&](const auto& values) -> std::array<std::uint32_t, 4> {
        // Up to the threshold slot 0 stays 0, so the other senses keep their places. The count may
        // come from the deck, but the row is looked up by the card itself.
        const bool hasBonus = values.KnackAddCnt() >= CSDEF::CARD::KNACK_BONUS_BASE;
        return {hasBonus ? MasterData::Card[card.CardId()].KnackId() : 0, values.Knack1Id(), values.Knack2Id(),
                values.Knack3Id()};
    });
}

bool IsFixSenseUnlocked(std::uint64_t userCardId) {
    return GetUserCard(userCardId).KnackAddCnt() >= CSDEF::CARD::KNACK_BONUS_BASE;
}

std::uint32_t getSenseRank(std::uint32_t senseId) { return senseId ? MasterData::CardKnack[senseId].CardKnackRank() : 0; }

std::uint32_t getMaxSenseRank(std::uint64_t userCardId, bool includeFixed) {
    const auto card = GetUserCard(userCardId);
    if (!card.Exists()) return 0;
    // Starting from 0 is enough, since an empty slot ranks 0 as well.
    std::uint32_t max = includeFixed ? getSenseRank(MasterData::Card[card.CardId()].KnackId()) : 0;
    for (const std::uint32_t id : card.GetKnackIds()) max = std::max(max, getSenseRank(id));
    return max;
}

std::array<std::uint32_t, 3> GetSPSkillIds(std::uint32_t cardId) {
    if (!cardId) return {};
    const auto card = MasterData::Card[cardId];
    return {card.SpSkill1Id(), card.SpSkill2Id(), card.SpSkill3Id()};
}

std::array<LV, 3> GetSPSkillLvs(const CardWork& card, std::uint32_t deckId) {
    return inDeck(card, deckId, [](const auto& values) -> std::array<LV, 3> {
        return {LV(values.SpSkill1Lv()), LV(values.SpSkill2Lv()), LV(values.SpSkill3Lv())};
    });
}

bool IsSkillUpable(std::uint64_t userCardId) { return IsSkillUpable(userCardId, RANK::NONE, -1); }

bool IsSkillUpable(std::uint64_t userCardId, RANK rank, int level) {
    const auto card = GetUserCard(userCardId);
    // A card the player doesn't have has the card id 0, so its three ids are 0 and the answer is
    // false.
    const auto ids = GetSPSkillIds(card.CardId());
    const auto levels = GetSPSkillLvs(card);
    for (std::size_t i = 0; i < ids.size(); ++i) {
        // Passes over empty slots, skills already at the top level, and, unless level is negative,
        // skills at another level.
        if (!ids[i] || levels[i] >= LV::UNLOCKED_SUPER_ENHANCED || (level >= 0 && int(levels[i]) != level)) continue;
        if (rank == RANK::NONE || MasterData::CardSpSkill[ids[i]].SpSkillRank() == rank) return true;
    }
    return false;
}

}    // namespace Qm::CardUtil
