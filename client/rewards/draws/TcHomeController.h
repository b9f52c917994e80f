// The draw of a campaign: players open present boxes with campaign points, or for free, until all rewards are taken.
#pragma once

#include "client/framework/scene/SceneManager.h"

class TcHomeController : public Component, public Qm::ISceneInfo::BackKey {
    COMPONENT(TcHomeController, Component)

    Ref<Object> _root;

    void OnStart() override { Start(start()); }
    Routine start();
    Routine greet();

public:
    void OnAppearSceneEnd() { Start(greet()); }
    bool Enable() override { return true; }
};
