// A special log-in bonus: one reward after the other, out of a present box.
#pragma once

#include "client/framework/scene/SceneManager.h"

class SpLoginBonusHomeController : public Component, public Qm::ISceneInfo::BackKey {
    COMPONENT(SpLoginBonusHomeController, Component)

    Ref<Object> _root;

    void OnStart() override { Start(start()); }
    Routine start();

public:
    bool Enable() override { return false; }
};
