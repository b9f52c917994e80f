// What the player gets today for having logged in, and what the next days will bring.
#pragma once

#include "client/framework/scene/SceneManager.h"

class LoginBonusHomeController : public Component, public Qm::ISceneInfo::BackKey {
    COMPONENT(LoginBonusHomeController, Component)

    Ref<Object> _root;

    void OnStart() override { Start(start()); }
    Routine start();

public:
    bool Enable() override { return false; }
};
