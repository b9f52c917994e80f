// Fills a deck with the best of the player's cards.
#pragma once

#include "client/Client.h"

#include <array>
#include <vector>

namespace FormationDataManager {

struct AutoDeck {
    std::uint32_t formationId = 0;
    std::vector<std::uint64_t> userCardIds;    // eleven, 0 where nobody fits; then up to seven for the bench
    std::array<std::uint32_t, 4> rolePos{};    // captain, free kicks, corners, penalties: places from 1 on, 0 is nobody
};

// With formation 0 it also chooses the strongest formation. Excluded cards come only where nobody else is left.
AutoDeck getAutoFormationCards(std::uint32_t formationId, std::uint32_t deckId,
                               const std::vector<std::uint64_t>& exclusionUserCardIds = {});

}    // namespace FormationDataManager
