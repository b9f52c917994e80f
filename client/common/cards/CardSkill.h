// The senses and special skills of the player's cards. A deck may correct them while a card plays in it.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Card.h"
#include "client/workdata/enums/Spskill.h"

#include <array>

namespace Qm::WorkData::Common { struct CardWork; }

namespace Qm::CardUtil {

using CSDEF::SPSKILL::LV;
using CSDEF::SPSKILL::RANK;

// Senses, by CSDEF::CARD::KNACK; 0 is none. The first is the card's own and comes with the fifth that is added.
std::array<std::uint32_t, 4> GetKnackIds(const WorkData::Common::CardWork& card, std::uint32_t deckId = 0);
bool IsFixSenseUnlocked(std::uint64_t userCardId);
std::uint32_t getSenseRank(std::uint32_t senseId);
std::uint32_t getMaxSenseRank(std::uint64_t userCardId, bool includeFixed);

// Special skills, by CSDEF::CARD::SPSKILL; the id 0 is none.
std::array<std::uint32_t, 3> GetSPSkillIds(std::uint32_t cardId);
std::array<LV, 3> GetSPSkillLvs(const WorkData::Common::CardWork& card, std::uint32_t deckId = 0);
bool IsSkillUpable(std::uint64_t userCardId);

// Only skills of that rank, at that level. NONE and -1 are any.
bool IsSkillUpable(std::uint64_t userCardId, RANK rank, int level);

}    // namespace Qm::CardUtil
