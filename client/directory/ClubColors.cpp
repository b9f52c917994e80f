/*
 * Paints two groups of graphics in a club's main and second colour, read from its master row.
 */
#include "client/profile/ClubColors.h"

#include "client/master/ExMasterLeagueTeam.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "engine/ui/Graphic.h"

STORED(ClubColors, _main, _sub)

void ClubColors::Show(std::uint32_t clubId) {
    const auto club = Qm::MasterData::LeagueTeam[clubId];
    const auto paint = [](auto& parts, Color color) {
        // The alpha is the part's own, so repeated calls for other clubs don't change it.
        for (const auto& part : parts) part->SetColor({color.r, color.g, color.b, part->GetColor().a});
    };
    paint(_main, ExMasterLeagueTeam::GetTeamColor(club));
    paint(_sub, ExMasterLeagueTeam::GetTeamSubColor(club));
}
