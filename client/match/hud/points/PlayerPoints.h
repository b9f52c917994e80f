#pragma once

#include "client/match/hud/PanelParts.h"
#include "engine/asset/Blueprint.h"

namespace match::panel {

// Points that a player has just earned: a number over his head that counts up and goes. Used again and again.
class MatchPanelExcitementPointPointComponent : public Component {
    COMPONENT(MatchPanelExcitementPointPointComponent, Component)

    Vec3 Offset;                                       // from the player, in metres
    Ref<Text> PointText;

    void OnLateUpdate() override;
    void OnDisabled() override { OnFinished(); }
    void OnFinished();                                 // of its animation

    Ref<Object> _player, _effect;
    CountUp _count;
    int _shown = -1, _row = 0;

public:
    void Show(Ref<Object> player, int row, CountUp count, const std::shared_ptr<Blueprint>& effect, std::string_view trigger);
    Ref<Object> Player() const { return _player; }     // none: it can be used
};

}    // namespace match::panel
