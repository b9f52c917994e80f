// What the film of a season or a day has to show, and what it has brought.
#pragma once

#include "client/modes/league/LeagueCoins.h"
#include "client/modes/league/LeagueFilm.h"

namespace LeagueDataManager {

Answer<LeagueFilm::Scene> FilmOfResult();          // an empty one if there is nothing to tell
LeagueCoins::Popups RewardPopups();

}    // namespace LeagueDataManager
