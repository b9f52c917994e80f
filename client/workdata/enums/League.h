// The normal league.
#pragma once

#include "engine/data/Enum.h"

namespace CSDEF::LEAGUE {

ENUM(CAT, NONE, NORMAL, GP, OPEN)

ENUM(CARD_RANKING_CAT, NONE, SCORER, ASSIST, MVP)

ENUM(DIV, NONE = 0, TRIAL = 10, DIV8 = 11, DIV7 = 12, DIV6 = 13, DIV5 = 14, DIV4 = 15, DIV3 = 16, DIV2 = 17, DIV1 = 18)

// Also that of the special league.
ENUM(STATE, NONE, INIT, READY, IN_PLAY, COLLECT, LAST_SEC_FINISHED, LAST_COLLECT, FINISHED)

// How the user's division changes at the season's end.
ENUM(DIV_CHANGE_STATE, NONE, AUTO, MATCH)

constexpr int UNLOCK_USER_LV = 10, MATCH_SETTING_ID = 11;

}    // namespace CSDEF::LEAGUE
