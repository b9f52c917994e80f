// The season that mirrors the real league. Several facts are given for each of its two divisions.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::PRAVEL {

ENUM(CAT, NONE, NORMAL)

ENUM(CARD_RANKING_CAT, NONE, SCORER, ASSIST, MVP)

ENUM(DIV, NONE, P1, P2, PLAYOFF)

ENUM(MEMBER_NUM, P1 = 18, P2 = 22)

// Matchdays.
ENUM(MAX_SEC, P1 = 34, P2 = 42, PLAYOFF = 3)

ENUM(AUTO_UPPER_NUM, P1 = 0, P2 = 2)

ENUM(AUTO_LOWER_NUM, P1 = 2, P2 = 0)

ENUM(PLAYOFF_UPPER_NUM, P1 = 0, P2 = 6)

ENUM(PLAYOFF_LOWER_NUM, P1 = 3, P2 = 0)

// Foreign players in a deck.
ENUM(GLOBAL_PLAYER_LIMIT, P1 = 5, P2 = 4)

// ENTRY comes between INIT and READY.
ENUM(STATE, NONE = 0, INIT = 1, ENTRY = 8, READY = 2, IN_PLAY = 3, COLLECT = 4, LAST_SEC_FINISHED = 5, LAST_COLLECT = 6,
     FINISHED = 7)

ENUM(DIV_CHANGE_STATE, NONE, AUTO, MATCH)

constexpr int UNLOCK_USER_LV = 10, MATCH_SETTING_ID = 11;

}    // namespace CSDEF::PRAVEL
