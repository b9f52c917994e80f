// Scratch cards out of the present box. The server has decided already what is below.
#pragma once

#include "client/framework/scene/BodyScreen.h"

namespace Scratch {

class ScratchBaseObj;

class ScratchController : public Qm::BodyScreen {
    COMPONENT(ScratchController, BodyScreen)

    Ref<ScratchBaseObj> _Base;

    Answer<bool> begin() override;

public:
    void OnAppearSceneEnd();
    void OnDisappearSceneStart();
    bool Enable() override { return false; }
};

}    // namespace Scratch
