#include "client/profile/TeamInfoObj.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/match/setup/MatchMode.h"
#include "client/sound/Sound.h"
#include "engine/anim/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

STORED(TeamInfoObj, _home, _away, _txtTitle, _txtTeamName, _txtBottom, _txtState, _emblem, _badge, _reception)

using namespace Qm::TextureLoader;
using enum TeamInfoObj::TEAM_INFO_STATE;

namespace {

constexpr char ENTERING[] = "entering";

// Badges are those of players: one's own, and that of whoever one meets.
bool hasBadge(const TeamInfoObj::DataTeam& team) {
    const auto& mode = MatchDataManager::CurrentMode();
    const bool isOwn = !team.isNPC && team.side == MatchDataManager::startInfo.Left();
    return team.badgeId && (isOwn || mode.showsBadges || mode.type == CSDEF::MATCH::TYPE::NONE);
}

void showText(Ref<Text> text, const std::string& words) {
    if (!text) return;
    text->Owner()->SetActive(!words.empty());
    text->SetText(words);
}

void setAlpha(Ref<Object> part, float alpha) { GetOrAdd<CanvasGroup>(part)->SetAlpha(alpha); }

}    // namespace

void TeamInfoObj::Show(const DataTeam& team) {
    const bool isTold = team.hasTitle && team.textTitle.empty();
    if (_home) _home->SetActive(isTold && team.side == CSDEF::TEAM::SIDE::HOME);
    if (_away) _away->SetActive(isTold && team.side == CSDEF::TEAM::SIDE::AWAY);
    showText(_txtTitle, team.textTitle);
    _txtTeamName->SetText(team.teamName);
    if (_txtBottom) _txtBottom->SetText(team.textBottom);
    if (std::exchange(_emblemId, team.emblemId) != team.emblemId) Qm::ShowPicture(_emblem, EmblemAgent::Load(team.emblemId, true));
    if (_badge) {
        _badge->Owner()->SetActive(hasBadge(team));
        if (hasBadge(team) && std::exchange(_badgeId, team.badgeId) != team.badgeId) Qm::ShowPicture(_badge, BadgeAgent::Load(team.badgeId, true));
    }
    if (team.state != NONE || _state != NONE) showState(team);
}

void TeamInfoObj::showState(const DataTeam& team) {
    constexpr float DIMMED = 0.5f;
    const auto text = team.stateTextList.find(team.state);
    showText(_txtState, text == team.stateTextList.end() ? "" : text->second);
    if (_reception) _reception->SetActive(team.state == ENTRY && team.isAnim);
    const float light = team.state == PREPARE ? DIMMED : 1;
    for (const auto& picture : {_emblem, _badge}) if (picture) picture->SetColor({light, light, light});
    _txtTeamName->SetColor({light, light, light});
    StopTweens(Owner(), ENTERING);
    const bool isEntering = team.isAnim && _state == ENTRY && team.state == PREPARE;
    _state = team.state;
    showParts(_state == ENTRY || isEntering ? 0 : 1);
    if (isEntering) playAnimationStateChange();
}

std::vector<Ref<Object>> TeamInfoObj::parts() const {
    std::vector<Ref<Object>> parts{_home, _away, _emblem->Owner(), _txtTeamName->Owner()};
    if (_badge) parts.push_back(_badge->Owner());
    std::erase(parts, Ref<Object>());
    return parts;
}

void TeamInfoObj::showParts(float alpha) {
    for (const auto& part : parts()) setAlpha(part, alpha);
    _emblem->Owner()->Place().SetScale({1, 1, 1});
}

// The emblem first, then all else.
void TeamInfoObj::playAnimationStateChange() {
    constexpr float FROM = 1.5f;
    Tonvi::AudioManager::Play("se_s_gacha_item_get_01");
    const auto grow = [this](float part) {
        const float size = FROM + (1 - FROM) * part;
        _emblem->Owner()->Place().SetScale({size, size, 1});
        setAlpha(_emblem->Owner(), part);
    };
    TweenValue(Owner(), {.seconds = 0.5, .name = ENTERING}, {this, grow}, {this, [this] { showParts(1); }});
}
