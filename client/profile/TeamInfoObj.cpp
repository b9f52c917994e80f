#include "client/profile/TeamInfoObj.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/match/setup/StartInfo.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

STORED(TeamInfoObj, _home, _away, _txtTeamName, _txtBottom, _emblem, _badge)

using namespace Qm::TextureLoader;

namespace {

// Badges are those of players: one's own, and that of whoever one meets.
bool hasBadge(const TeamInfoObj::DataTeam& team) {
    using enum CSDEF::MATCH::TYPE;
    const auto type = MatchDataManager::GetMatchType();
    const bool isOwn = !team.isNPC && team.side == MatchDataManager::startInfo.Left();
    return team.badgeId && (isOwn || type == FRIEND || type == LEAGUE || type == PRAVEL || type == TOURNAMENT2 || type == NONE);
}

}    // namespace

void TeamInfoObj::Show(const DataTeam& team) {
    if (_home) _home->SetActive(team.hasTitle && team.side == CSDEF::TEAM::SIDE::HOME);
    if (_away) _away->SetActive(team.hasTitle && team.side == CSDEF::TEAM::SIDE::AWAY);
    _txtTeamName->SetText(team.teamName);
    if (_txtBottom) _txtBottom->SetText(team.textBottom);
    Qm::ShowPicture(_emblem, EmblemAgent::Load(team.emblemId, true));
    if (!_badge) return;
    _badge->Owner()->SetActive(hasBadge(team));
    if (hasBadge(team)) Qm::ShowPicture(_badge, BadgeAgent::Load(team.badgeId, true));
}
