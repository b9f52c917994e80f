/*
 * Shows what a match costs, in one of two texts depending on whether the player has enough. Init
 * must come before UpdateObj, which compares with the cost stored there and can be called again
 * whenever the player's amount changes.
 */
#include "client/match/setup/MatchStartButtonObj.h"

#include "client/match/setup/MatchQueries.h"
#include "engine/ui/Text.h"

STORED(MatchStartButtonObj, textCostValueEnable, textCostValueDisable, imageGP, imageBP, iconFullPower, buttonSpriteChanger)

void MatchStartButtonObj::Init(Constants::Menu::Match::CostType costType, std::uint32_t costValue, bool isFullPower) {
    _costType = costType;
    _costValue = costValue;
    for (const auto text : {textCostValueEnable, textCostValueDisable}) text->SetText(std::to_string(costValue));
    textCostValueEnable->SetColor(MatchDataManager::GetBpTextColor());
    if (iconFullPower) iconFullPower->SetActive(isFullPower);
    if (buttonSpriteChanger) buttonSpriteChanger->SetSprite(MatchDataManager::GetButtonType());
}

void MatchStartButtonObj::UpdateObj(std::uint32_t paramValue) {
    using enum Constants::Menu::Match::CostType;
    imageGP->SetActive(_costType == GP);
    imageBP->SetActive(_costType == BP);
    // With a cost of 5, an amount of 5 shows the first text and 4 the second, never both.
    textCostValueEnable->Owner()->SetActive(paramValue >= _costValue);
    textCostValueDisable->Owner()->SetActive(paramValue < _costValue);
}
