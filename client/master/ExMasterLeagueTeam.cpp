/*
 * Turns the colour digits in a team's row into a Color.
 */
#include "client/master/ExMasterLeagueTeam.h"

#include "client/master/tables/Match.h"

namespace {

Color colorOf(std::string_view digits) {
    // The cell holds digits without the "#". If parsing throws, the default Color is returned.
    try { return ToColor("#" + std::string(digits)); } catch (const std::exception&) { return {}; }
}

}    // namespace

Color ExMasterLeagueTeam::GetTeamColor(const Qm::MasterLeagueTeam& team) { return colorOf(team.TeamColor()); }
Color ExMasterLeagueTeam::GetTeamSubColor(const Qm::MasterLeagueTeam& team) { return colorOf(team.SubColor()); }
