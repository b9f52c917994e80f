#pragma once

#include "client/match/hud/cards/PlayerCard.h"

namespace match::panel {

// A player's card over a place of its layout: the scorer's after a goal and in its replay, or his who was offside.
class MatchPanelGoalComponent : public Component {
    COMPONENT(MatchPanelGoalComponent, Component)

    PlayerCard _card;
    Ref<Object> CardAnchor;

    void OnStart() override;

public:
    match::PlayerID PlayerID;                          // set by who shows it, before its first frame
};

}    // namespace match::panel
