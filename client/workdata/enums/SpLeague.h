// The special leagues.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::SP_LEAGUE {

// Those of the league of several days.
ENUM(DIV, NONE = 0, BEGINNER = 10, AMATEUR = 11, PROFESSIONAL = 12, TOPPRO = 13, STAR = 14, GALAXY = 15)

ENUM(STATE, NONE, BEFORE_LEAGUE, READY, IN_PLAY, COLLECT, LAST_SEC_FINISHED, LAST_COLLECT, FINISHED)

// What the cards of a deck have to share.
ENUM(DECK_COND, NONE, CARD_FILTER_GROUP, KINDS_OF_CONTRY, KINDS_OF_LEAGUE)

// How the number of such cards is compared.
ENUM(COMPARISON_OP, EQUAL, EQUAL_OR_MORE, EQUAL_OR_LESS)

constexpr int MATCH_SETTING_ID = 11;

}    // namespace CSDEF::SP_LEAGUE
