// Shows what was drawn. The show itself leads on to the result.
#pragma once

#include "client/framework/scene/SceneManager.h"

class GachaPlay3dController : public Component, public Qm::ISceneInfo::BackKey {
    COMPONENT(GachaPlay3dController, Component)

    void OnStart() override { Start(begin()); }
    Routine begin();

public:
    void OnAppearSceneStart();
    bool Enable() override { return false; }
};
