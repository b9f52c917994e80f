// What the developers' scenes share. They lead back to the list of all scenes, unless they know better.
#pragma once

#include "client/framework/scene/SceneManager.h"

namespace tools {

class TestScreen : public Component, public Qm::ISceneInfo::BackKey {
    COMPONENT(TestScreen, Component)

protected:
    void leave(const char* scene);

public:
    virtual void OnClickBack();
    void OnAppearSceneStart();
    bool Enable() override { return false; }           // only the button on the screen leads back
};

}    // namespace tools
