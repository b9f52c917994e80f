// The button that begins a match, with the stamina that it costs.
#pragma once

#include "client/Client.h"
#include "client/store/Store.h"

namespace engine { class Text; }
class ButtonSpriteChanger;

class MatchStartButtonObj : public Component {
    COMPONENT(MatchStartButtonObj, Component)

    Ref<Text> textCostValueEnable, textCostValueDisable;       // the second one if there is too little of it
    Ref<Object> imageGP, imageBP, iconFullPower;
    Ref<ButtonSpriteChanger> buttonSpriteChanger;

    Constants::Menu::Match::CostType _costType{};
    std::uint32_t _costValue = 0;

public:
    void Init(Constants::Menu::Match::CostType costType, std::uint32_t costValue, bool isFullPower);
    void UpdateObj(std::uint32_t paramValue);      // what the player has of it now
};
