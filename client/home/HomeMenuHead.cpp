#include "client/home/HomeMenuHead.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/ExMasterLeagueTeam.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/User.h"
#include "engine/ui/Text.h"

using namespace Qm;

STORED(HomeMenuHead, _ground, _sheet, _line, _emblem, _txtTeamName)

void HomeMenuHead::OnEnabled() {
    constexpr float SHEET = 0.35f;                     // how much the slanted sheet takes of the second colour
    const auto user = WorkData::Work::User();
    const auto club = MasterData::LeagueTeam[user.Team().EmblemId()];
    const Color main = ExMasterLeagueTeam::GetTeamColor(club), sub = ExMasterLeagueTeam::GetTeamSubColor(club);
    _ground->SetColor(main);
    _sheet->SetColor({sub.r, sub.g, sub.b, SHEET});
    _line->SetColor(sub);
    _txtTeamName->SetText(user.UserName());
    ShowPicture(_emblem, TextureLoader::EmblemAgent::Load(user.Team().EmblemId(), TextureLoader::EmblemAgent::Form::HOME));
}
