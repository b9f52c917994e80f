// The screen on which players link their club to accounts outside the game, to take it along to another device.
#pragma once

#include "client/framework/scene/SceneManager.h"

class DMTopBaseObj;

class DMTopController : public Component, public Qm::ISceneInfo::BackKey {
    COMPONENT(DMTopController, Component)

    Ref<Object> _root;
    Ref<DMTopBaseObj> _base;

    void OnStart() override { Start(start()); }
    Routine start();

public:
    void OnAppearSceneStart();
    void OnDisappearSceneEnd();
    bool Enable() override { return false; }       // its body answers
};
