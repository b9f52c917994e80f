// What the controllers of screens begin with: the screen appears once its body stands there, and one that has nothing to show
// is left again.
#pragma once

#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/ScreenBody.h"

namespace Qm {

class BodyScreen : public Component, public ISceneInfo::BackKey {
    COMPONENT(BodyScreen, Component)

    void OnStart() override { Start(start()); }
    Routine start();

protected:
    Ref<Object> _root;                                 // the body's place

    virtual Answer<bool> begin() { co_return false; }  // loads the body and lets it begin; false: there is nothing to show
    virtual void leave();                              // then: to the screen before, unless a screen knows better

public:
    bool Enable() override { return true; }
};

}    // namespace Qm
