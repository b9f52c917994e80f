#pragma once

#include "client/match/playback/PlayerID.h"
#include "client/model3d/cards/Card3D.h"
#include "engine/anim/AnimatorStates.h"
#include "engine/asset/Blueprint.h"

namespace match::panel {

// A player's card over a place of the display: the scorer's, who comes on, who was booked.
struct PlayerCard {
    std::shared_ptr<Blueprint> CardBlueprint;
    std::shared_ptr<AnimatorStates> CardAnimator;      // how it moves here; none: as it's drawn
    RECORD(CardBlueprint, CardAnimator)

    Ref<model3d::Card3DComponent> Make(Ref<Object> anchor) const;    // none if there's no card or no such place
};

// Without data it stays as it is. False: his picture is still being loaded.
bool SetPlayerImage(Ref<model3d::Card3DComponent> card, PlayerID player);

}    // namespace match::panel
