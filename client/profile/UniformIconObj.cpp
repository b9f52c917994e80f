/*
 * Shows one of a team's two kits as an icon and lets a tap swap them. SetData stores both kits and
 * the starting side, show() paints the side that is current, and a tap flips the side and paints
 * again. The caller reads the side the player ended on from GetSide.
 */
#include "client/profile/UniformIconObj.h"

#include "client/assets/pictures/RewardAgents.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/profile/UniformColorChecker.h"
#include "client/sound/Sound.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

using Agent = Qm::TextureLoader::UniformIconAgent;

STORED(UniformIconObj, _iconImage, _iconImageMain, _iconImageSub, _buttonImageDisable, _button)
HANDLERS(UniformIconObj, OnClickButtonUniform)

void UniformIconObj::SetData(SIDE side, IconState state, Kit home, Kit away) {
    _side = side;
    _home = home;
    _away = away;
    _buttonImageDisable->SetActive(state != IconState::CLICK_ENABLE);
    _button->SetInteractable(state == IconState::CLICK_ENABLE);
    show();
}

void UniformIconObj::OnClickButtonUniform() {
    Tonvi::AudioManager::Play(Qm::SoundManager::SE_SWITCH);
    if (_side != SIDE::NONE) _side = _side == SIDE::HOME ? SIDE::AWAY : SIDE::HOME;
    show();
}

void UniformIconObj::show() {
    // With SIDE::NONE the pictures stay as they were: a tap then plays its sound and changes
    // nothing else.
    if (_side == SIDE::NONE) return;
    const Kit& kit = _side == SIDE::HOME ? _home : _away;
    const bool isCustom = Agent::GetType(kit.uniformId) == Agent::TYPE::CUSTOM;
    Qm::ShowPicture(_iconImage, Agent::Load(kit.uniformId, isCustom ? Agent::CUSTOM::BASE : Agent::CUSTOM::NONE));
    for (auto [image, layer, colorId] : {std::tuple{_iconImageMain, Agent::CUSTOM::MAIN, kit.mainColorId}, {_iconImageSub, Agent::CUSTOM::SUB, kit.subColorId}}) {
        // Other kits switch both tinted layers off, or those of a custom kit shown before would
        // stay on top.
        image->Owner()->SetActive(isCustom);
        if (!isCustom) continue;
        image->SetColor(UniformColorChecker::GetColor(colorId));
        Qm::ShowPicture(image, Agent::Load(kit.uniformId, layer));
    }
}
