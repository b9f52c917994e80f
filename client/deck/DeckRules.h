// Rules that the server attaches to decks and single cards: cards that play with other values there, conditions that they
// have to meet, and decks that share no cards with others.
#pragma once

#include "client/workdata/nodes/Card.h"

#include <vector>

namespace Qm { struct MasterCard; }

namespace FormationDataManager {

using Qm::WorkData::Common::CardWork;

bool checkRegulation(const CardWork& card, std::uint32_t deckId);    // it plays with the deck's values in place of its own
inline std::uint32_t getValueDeckId(const CardWork& card, std::uint32_t deckId) { return checkRegulation(card, deckId) ? deckId : 0; }

// What a card plays with in a deck: InForce(card, deckId, [](auto& values) { return values.Level(); })
auto InForce(const CardWork& card, std::uint32_t deckId, auto read) {
    return checkRegulation(card, deckId) ? read(card.Corrects()[deckId]) : read(card);
}

bool IsSatisfied(const CardWork& card, std::uint32_t deckId, bool isEnemy = false);
std::vector<std::uint64_t> getRegOutPlayers(std::uint32_t deckId);   // that don't meet the conditions
bool checkSpCard(const CardWork& card, std::uint32_t deckId);        // it counts as a special card there
std::uint32_t getSpLeagueDeckId();                                   // 0 without one

std::vector<std::uint32_t> GetNoSameCardDeckIds(std::uint32_t exceptDeckId = 0);    // that share no cards
bool CheckSameCardContainsDeck(std::uint64_t userCardId, const std::vector<std::uint32_t>& deckIds);
std::vector<std::uint64_t> getDuplicateExclusionCardList(std::uint32_t deckId);     // cards of others that it may not take

// Counts the card if it is from overseas, and tells whether the deck has too many of them now. Only the tournament's deck has
// a limit.
bool isGlobalLimitOver(const Qm::MasterCard& card, std::uint32_t deckId, std::uint32_t& count);

}    // namespace FormationDataManager
