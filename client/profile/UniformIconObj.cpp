#include "client/profile/UniformIconObj.h"

#include "client/assets/pictures/RewardAgents.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/sound/Sound.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

using Agent = Qm::TextureLoader::UniformIconAgent;
using Qm::MasterData;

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
    if (_side == SIDE::NONE) return;
    const Kit& kit = _side == SIDE::HOME ? _home : _away;
    const bool isCustom = Agent::GetType(kit.uniformId) == Agent::TYPE::CUSTOM;
    Qm::ShowPicture(_iconImage, Agent::Load(kit.uniformId, isCustom ? Agent::CUSTOM::BASE : Agent::CUSTOM::NONE));
    for (auto [image, layer, colorId] : {std::tuple{_iconImageMain, Agent::CUSTOM::MAIN, kit.mainColorId}, {_iconImageSub, Agent::CUSTOM::SUB, kit.subColorId}}) {
        image->Owner()->SetActive(isCustom);
        if (!isCustom) continue;
        const auto color = MasterData::UniformColor[colorId];
        image->SetColor(Color::Bytes(int(color.ColorR()), int(color.ColorG()), int(color.ColorB()), int(color.ColorA())));
        Qm::ShowPicture(image, Agent::Load(kit.uniformId, layer));
    }
}
