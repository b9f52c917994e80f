/*
 * Puts a player's card into the display: Make spawns it under an anchor, and SetPlayerImage gives
 * it his pictures in a separate step.
 */
#include "client/match/hud/cards/PlayerCard.h"

#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"
#include "engine/anim/Animator.h"

namespace match::panel {

Ref<model3d::Card3DComponent> PlayerCard::Make(Ref<Object> anchor) const {
    if (!anchor || !CardBlueprint) return {};
    const auto card = Spawn(*CardBlueprint, anchor);
    if (const auto animator = card->GetFirstBelow<Animator>(); animator && CardAnimator) animator->SetStates(CardAnimator);
    return card->Get<model3d::Card3DComponent>();
}

bool SetPlayerImage(Ref<model3d::Card3DComponent> card, PlayerID player) {
    const auto& data = MatchCommon::Common().Data;
    // With no card or no data there is nothing to wait for, so this answers true.
    if (!card || !data || !data->IsContainData(player)) return true;
    const auto& who = data->GetPlayerData(player);
    if (who.CardData) card->SetCardImage(who.CardData->PlayerImage, who.CardData->BGImage);
    card->SetCardGlitter(data->GetGlitterData(who.Glitter).Image1);
    // Only card data whose PlayerImage is still null gives false.
    return !who.CardData || who.CardData->PlayerImage;
}

}    // namespace match::panel
