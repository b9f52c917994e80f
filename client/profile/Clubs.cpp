#include "client/profile/Clubs.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/net/HxTime.h"
#include "client/profile/ChoiceList.h"
#include "engine/ui/ScrollView.h"

using namespace Qm;

int Clubs::SeasonOf(DateTime time, int otherwise) {
    int season = otherwise;
    for (const auto year : MasterData::LeagueSeasonYear)
        if (DateTime::Parse(year.StartDt()) <= time && time <= DateTime::Parse(year.EndDt())) season = year.SeasonYear();
    return season;
}

int Clubs::CurrentSeason() { return SeasonOf(HxTime::GetNowJST(), 2018); }

std::vector<MasterLeagueTeam> Clubs::InDivision(int division, int season) {
    std::vector<MasterLeagueTeam> teams;
    for (const auto club : MasterData::ClubSeasonHistory)
        if (int(club.SeasonYear()) == season && int(club.Division()) == division && MasterData::LeagueTeam.Exists(club.TeamId()))
            teams.push_back(MasterData::LeagueTeam[club.TeamId()]);
    std::ranges::sort(teams, {}, [](auto& team) { return std::pair(team.Rank(), team.Id()); });
    return teams;
}

void Clubs::Offer(Ref<ChoiceList> list, int division, int season) {
    const auto first = [&] { return list->Entries().empty() ? 0 : list->Entries().front()->Id; };
    const auto before = first();
    list->Clear();
    for (const auto& club : InDivision(division, season)) {
        const auto id = std::uint32_t(club.Id());
        list->Add(id, std::string(club.TeamNameR()))->SetPictures(TextureLoader::EmblemAgent::Load(id, true));
    }
    if (first() != before) list->Owner()->GetAbove<ScrollView>()->SetNormalizedPosition({0, 1});
}

std::set<std::uint32_t> Clubs::KitsFor(DateTime joined, std::uint32_t club) {
    constexpr int FIRST_YEAR = 2019;
    const int now = SeasonOf(HxTime::GetNowJST(), FIRST_YEAR), joinedIn = SeasonOf(joined, FIRST_YEAR);
    std::vector<MasterTeamUniform> kits;
    for (const auto kit : MasterData::TeamUniform)
        if (std::uint32_t(kit.TeamId()) == club && kit.SeasonYear() <= now) kits.push_back(kit);
    int first = now;
    for (const auto& kit : kits) if (kit.SeasonYear() <= joinedIn) first = std::min(first, kit.SeasonYear());
    std::set<std::uint32_t> ids;
    for (const auto& kit : kits) if (kit.SeasonYear() >= first) ids.insert(std::uint32_t(kit.UniformId()));
    return ids;
}
