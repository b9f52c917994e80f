// The player's own cards.
#pragma once

#include "client/Client.h"

namespace Qm::WorkData::Common { struct CardWork; }

namespace Qm::CardUtil {

WorkData::Common::CardWork GetUserCard(std::uint64_t userCardId);    // an empty node if the player has no such card

// The row of the card; 0 if the player doesn't have it. All that is asked by card id is asked of an own card through this.
std::uint32_t GetCardId(std::uint64_t userCardId);

}    // namespace Qm::CardUtil
