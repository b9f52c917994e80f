/*
 * Sets a camera's perspective offset anew on each update, and turns some panels of a row around
 * when Setup is called.
 */
#include "client/model3d/cards/Card3DScene.h"

#include "client/match/presentation/MatchCameraMan.h"
#include "engine/render/Camera.h"

namespace model3d {

STORED(Card3DCameraComponent, PerspectiveOffset)
STORED(PanelStriker3DPanelObj, _objPanel)
HANDLERS(PanelStriker3DPanelObj, Setup)

void Card3DCameraComponent::OnUpdate() { match::camera::SetPerspectiveOffset(*Owner()->Get<Camera>(), PerspectiveOffset); }

void PanelStriker3DPanelObj::Setup() {
    constexpr bool IS_TURNED[] = {false, true, true, false, false, true, true};
    // Panels 1, 2, 5 and 6 get half a turn about y; those past the table's end stay untouched.
    for (std::size_t i = 0; i < std::min(_objPanel.size(), std::size(IS_TURNED)); ++i)
        if (IS_TURNED[i] && _objPanel[i]) _objPanel[i]->Place().SetRotation(Quaternion::Euler({0, 180, 0}));
}

}    // namespace model3d
