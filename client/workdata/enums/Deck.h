// Decks.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::DECK {

ENUM(CAT, NONE, NORMAL, LEAGUE_1, LEAGUE_2, EVENT, EVENT_P)

// The decks that every user has.
ENUM(ID, NORMAL_1 = 1, NORMAL_2, NORMAL_3, NORMAL_4, NORMAL_5, LEAGUE_1, LEAGUE_2, EVENT_1, EVENT_2, EVENT_3,
     EVENT_PRAVEL)

}    // namespace CSDEF::DECK
