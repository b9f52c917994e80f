// Fills a deck with the best of the player's cards.
#pragma once

#include "client/deck/LocalCardData.h"

namespace FormationDataManager {

struct AutoDeck {
    std::uint32_t formationId = 0;
    std::vector<std::uint64_t> userCardIds;        // 18; 0 where nobody is left
    std::array<std::uint32_t, 4> rolePos{};        // captain, free kicks, corners, penalties: places from 1 on, 0 is nobody

    bool IsEmpty() const { return std::ranges::all_of(userCardIds, [](auto id) { return id == 0; }); }
};

// From LocalCardData::Cards. With formation 0 it also chooses the strongest formation. Excluded cards come only where nobody
// else is left.
AutoDeck doAutoFormation(std::uint32_t formationId, std::uint32_t deckId, const std::vector<std::uint64_t>& exclusionUserCardIds);

// The same for who hasn't looked up the player's cards.
AutoDeck getAutoFormationCards(std::uint32_t formationId, std::uint32_t deckId,
                               const std::vector<std::uint64_t>& exclusionUserCardIds = {});

// Who is best at what, among the first eleven of the cards.
std::array<std::uint32_t, 4> ChooseTakers(const std::vector<std::uint64_t>& userCardIds, std::uint32_t formationId,
                                          std::uint32_t deckId);

}    // namespace FormationDataManager
