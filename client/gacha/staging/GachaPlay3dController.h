// Shows what was drawn. The show itself leads on to the result.
#pragma once

#include "client/framework/scene/BodyScreen.h"

class GachaPlay3dController : public Qm::BodyScreen {
    COMPONENT(GachaPlay3dController, BodyScreen)

    Answer<bool> begin() override;
    void leave() override;

public:
    void OnAppearSceneStart();
    bool Enable() override { return false; }
};
