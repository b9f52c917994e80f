/*
 * Builds the record that playback reads, from the start information and the master tables. Init
 * makes a new record with ball and stadium, which is all that prefetching needs; SetMatchConfig
 * goes on with sound, playback settings, display data and AI, and ends with the players, the one
 * part that waits. The record is shared, so whoever took it before keeps the old one when Init or
 * DestroyMatchConfig lets go of it.
 */
#include "client/match/scene/MatchConfigManager.h"

#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/match/setup/Kits.h"
#include "client/match/setup/Teams.h"

namespace Qm {

STORED(MatchConfigManager)

using MatchDataManager::startInfo, MatchDataManager::SIDE;

namespace {

// What the team has chosen; else home plays in its club's first kit, away in the second one of its own.
MatchDataManager::Kit kitOf(SIDE side) {
    // The chosen kit counts if its uniform exists in the master table. Otherwise the emblem's club
    // decides, and for an unknown emblem the club whose id is the side's number plus 1. A kit
    // found that way has its uniform set and no colours or socks.
    const auto& team = startInfo.Team(side);
    if (const auto& worn = team.WornKit(); MasterData::Uniform.Exists(worn.uniformId)) return worn;
    const auto club = MasterData::LeagueTeam[MasterData::LeagueTeam.Exists(team.emblemId) ? team.emblemId : std::uint32_t(side) + 1];
    return {.uniformId = side == SIDE::HOME ? club.TeamUniformHome() : club.TeamUniformAway()};
}

}    // namespace

void MatchConfigManager::Init() {
    _matchConfig = std::make_shared<match::MatchConfig>();
    _matchConfig->BallID = 18;
    _matchConfig->Stadium = {.StadiumID = "st029", .PeriodOfTime = CSDEF::MATCH3D::PERIOD_OF_TIME::NONE, .BillboardTexture = "orvane"};
    // Without a setting the defaults above stand. With one, a ball id of 0 or a blank stadium id
    // still leaves the default, while the other values are taken as they are, even if empty.
    if (!startInfo.matchSetting) return;
    const auto setting = MasterData::MatchSetting[*startInfo.matchSetting];
    if (setting.BallId()) _matchConfig->BallID = setting.BallId();
    auto& stadium = _matchConfig->Stadium;
    stadium.PeriodOfTime = setting.PeriodOfTime();
    stadium.BillboardTexture = setting.Billboard();
    stadium.PitchMaterial = setting.PitchMaterial();
    const std::string_view id = setting.StadiumId(), SPACE = " \t\r\n";
    // Trims the id: for " st001 " begin is 1 and the last character is at 5, so 5 + 1 - 1 = 5
    // characters are taken. An id of nothing but spaces has no begin.
    if (const auto begin = id.find_first_not_of(SPACE); begin != id.npos) stadium.StadiumID = id.substr(begin, id.find_last_not_of(SPACE) + 1 - begin);
}

// Keepers wear colours of their own.
Routine MatchConfigManager::SetPlayerModel() {
    // Held here because _matchConfig may be replaced or dropped during the waits below; the
    // players then still go into the record this call began with.
    const auto config = _matchConfig;
    // This can change a team's kit, so it has to be done before kitOf reads them.
    co_await MatchDataManager::CheckUniformColor();
    for (const auto side : {SIDE::HOME, SIDE::AWAY}) {
        const std::uint32_t keeperColor = co_await MatchDataManager::GetUniformGK(side);
        const auto kit = kitOf(side);
        const auto& team = startInfo.Team(side);
        const auto numbers = MatchDataManager::GetTeamUniqueUniformNumber(team);
        auto& players = config->Players[side == SIDE::AWAY];
        for (auto& card : team.matchCardList) {
            // Numbers are looked up by the card's address in matchCardList. The loop must
            // therefore go by reference: a copy would not be found and would get 0.
            const auto number = numbers.find(&card);
            players.push_back({.CardId = card.cardId, .UniformId = kit.uniformId, .SocksUniformId = kit.socksUniformId,
                               .MainColorId = card.isKeeper ? keeperColor : kit.mainColorId, .SubColorId = card.isKeeper ? keeperColor : kit.subColorId,
                               .IsKeeper = card.isKeeper, .IsCaptain = card.isCaptain, .UniformNumber = number == numbers.end() ? 0 : number->second});
        }
    }
}

Routine MatchConfigManager::SetMatchConfig() {
    // Starting from a new record matters, since the players are appended: filling an old one again
    // would double them.
    Init();
    const auto config = _matchConfig;
    SetSound(*config);
    SetPlaybackConfig(*config->PlaybackConfig);
    SetMatchData(*config->MatchData);
    config->AIVersion = startInfo.AIVersion;
    config->AI.Setup();
    co_await SetPlayerModel();
}

void MatchConfigManager::SetMatchConfigPrefetch() { Init(); }

}    // namespace Qm
