// The clubs of the league, season by season.
#pragma once

#include "client/Client.h"
#include "client/master/tables/Match.h"
#include "engine/text/DateTime.h"

namespace Clubs {

int SeasonOf(DateTime time, int otherwise);            // its year; of several that go on then, the last one
int CurrentSeason();
std::vector<Qm::MasterLeagueTeam> InDivision(int division);    // in this season, the strongest first

}    // namespace Clubs
