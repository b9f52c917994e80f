#include "client/profile/Clubs.h"

#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/net/HxTime.h"

using namespace Qm;

int Clubs::SeasonOf(DateTime time, int otherwise) {
    int season = otherwise;
    for (const auto year : MasterData::LeagueSeasonYear)
        if (DateTime::Parse(year.StartDt()) <= time && time <= DateTime::Parse(year.EndDt())) season = year.SeasonYear();
    return season;
}

int Clubs::CurrentSeason() { return SeasonOf(HxTime::GetNowJST(), 2018); }

std::vector<MasterLeagueTeam> Clubs::InDivision(int division) {
    const int season = CurrentSeason();
    std::vector<MasterLeagueTeam> teams;
    for (const auto club : MasterData::ClubSeasonHistory)
        if (int(club.SeasonYear()) == season && int(club.Division()) == division && MasterData::LeagueTeam.Exists(club.TeamId()))
            teams.push_back(MasterData::LeagueTeam[club.TeamId()]);
    std::ranges::sort(teams, {}, &MasterLeagueTeam::Rank);
    return teams;
}
