// A plain list of three missions, over which nobody leads players yet: events are shown on the mission screen.
#pragma once

#include "client/framework/scene/SceneManager.h"

class AcademyEventController : public Component, public Qm::ISceneInfo::BackKey {
    COMPONENT(AcademyEventController, Component)

    Ref<Object> _root;

    void OnStart() override { Start(start()); }
    Routine start();

public:
    bool Enable() override { return true; }
};
