// The card directory. Seasons are year and month.
#pragma once

namespace CSDEF::PLAYER_DIR {

constexpr int START_SEASON = 201901, INIT_SEASON = 201901;

}    // namespace CSDEF::PLAYER_DIR
