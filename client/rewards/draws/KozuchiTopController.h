// The lucky mallet: each tap shakes some money out of it.
#pragma once

#include "client/framework/scene/SceneManager.h"

class KozuchiTopBaseObj;

class KozuchiTopController : public Component, public Qm::ISceneInfo::BackKey {
    COMPONENT(KozuchiTopController, Component)

    Ref<Object> _root;
    Ref<KozuchiTopBaseObj> _base;

    void OnStart() override { Start(start()); }
    Routine start();

public:
    void OnAppearSceneStart();
    void OnAppearSceneEnd();
    bool Enable() override { return false; }
};
