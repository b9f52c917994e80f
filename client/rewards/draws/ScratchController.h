// Scratch cards out of the present box. The server has decided already what is below.
#pragma once

#include "client/framework/scene/SceneManager.h"

namespace Scratch {

class ScratchBaseObj;

class ScratchController : public Component, public Qm::ISceneInfo::BackKey {
    COMPONENT(ScratchController, Component)

    Ref<Object> _root;
    Ref<ScratchBaseObj> _Base;

    void OnStart() override { Start(start()); }
    Routine start();

public:
    void OnAppearSceneEnd();
    void OnDisappearSceneStart();
    bool Enable() override { return false; }
};

}    // namespace Scratch
