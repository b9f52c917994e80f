// The clubs of the league, season by season.
#pragma once

#include "client/Client.h"
#include "client/master/tables/Match.h"
#include "engine/text/DateTime.h"

#include <set>

class ChoiceList;

namespace Clubs {

int SeasonOf(DateTime time, int otherwise);            // its year; of several that go on then, the last one
int CurrentSeason();
std::vector<Qm::MasterLeagueTeam> InDivision(int division, int season = CurrentSeason());    // the strongest first
void Offer(Ref<ChoiceList> list, int division, int season = CurrentSeason());                 // all of them; others than before from the first one on

// What the club's player may wear: all that it has worn up to now if it had kits by the time he joined, else those of this season.
std::set<std::uint32_t> KitsFor(DateTime joined, std::uint32_t club);

}    // namespace Clubs
