// Rules that the server attaches to decks and single cards: cards that play with other values there, conditions that they
// have to meet, and decks that share no cards with others.
#pragma once

#include "client/Client.h"

#include <vector>

namespace Qm::WorkData::Common { struct CardWork; }

namespace FormationDataManager {

using Qm::WorkData::Common::CardWork;

bool checkRegulation(const CardWork& card, std::uint32_t deckId);    // it plays with the deck's values in place of its own
bool IsSatisfied(const CardWork& card, std::uint32_t deckId, bool isEnemy = false);
std::vector<std::uint64_t> getRegOutPlayers(std::uint32_t deckId);   // that don't meet the conditions

std::vector<std::uint32_t> GetNoSameCardDeckIds(std::uint32_t exceptDeckId = 0);    // that share no cards
std::vector<std::uint64_t> getDuplicateExclusionCardList(std::uint32_t deckId);     // cards of others that it may not take

}    // namespace FormationDataManager
