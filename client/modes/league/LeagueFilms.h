// What the film of a season or a day has to show, and what it has brought.
#pragma once

#include "client/modes/league/LeagueCoins.h"
#include "client/modes/league/LeagueFilm.h"
#include "client/workdata/enums/SpLeague.h"

namespace LeagueDataManager {

Answer<LeagueFilm::Scene> FilmOfResult();          // an empty one if there is nothing to tell
LeagueCoins::Popups RewardPopups();

// After a day of the second special league. Clips have a frame for each division, from the highest on; who jumps over one sees it pass.
struct DayResult { std::uint32_t rank = 0, wins = 0, draws = 0, losses = 0; };
LeagueFilm::Scene FilmOfChange(CSDEF::SP_LEAGUE::DIV before, CSDEF::SP_LEAGUE::DIV after, DayResult result);
LeagueFilm::Frames FramesOf(CSDEF::SP_LEAGUE::DIV before, CSDEF::SP_LEAGUE::DIV after);

}    // namespace LeagueDataManager
