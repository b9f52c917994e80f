/*
 * Fills the head of the menu from the player's data each time it is enabled, so that a change of
 * club or name shows at the next opening; the emblem is loaded separately.
 */
#include "client/home/HomeMenuHead.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/profile/ClubColors.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/User.h"
#include "engine/ui/Text.h"

using namespace Qm;

STORED(HomeMenuHead, _clubColors, _emblem, _txtTeamName)

void HomeMenuHead::OnEnabled() {
    const auto user = WorkData::Work::User();
    _clubColors->Show(user.Team().EmblemId());
    _txtTeamName->SetText(user.UserName());
    ShowPicture(_emblem, TextureLoader::EmblemAgent::Load(user.Team().EmblemId(), TextureLoader::EmblemAgent::Form::HOME));
}
