// For cards that stand in the world, as part of no canvas.
#pragma once

#include "client/Client.h"

namespace model3d {

// Moves the middle of what its camera sees, by parts of half a screen.
class Card3DCameraComponent : public Component {
    COMPONENT(Card3DCameraComponent, Component)

    Vec2 PerspectiveOffset;

    void OnUpdate() override;
};

// A row of panels, of which some show their backs.
class PanelStriker3DPanelObj : public Component {
    COMPONENT(PanelStriker3DPanelObj, Component)

    std::vector<Ref<Object>> _objPanel;

public:
    void Setup();
};

}    // namespace model3d
