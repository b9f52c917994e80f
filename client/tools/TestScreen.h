// What the developers' scenes share. They lead back to the list of all scenes, unless they know better.
#pragma once

#include "client/framework/scene/SceneManager.h"

namespace tools {

class TestScreen : public Component, public Qm::ISceneInfo::BackKey {
    COMPONENT(TestScreen, Component)

protected:
    void leave(const char* scene);
    virtual bool hasHeader() const { return false; }

public:
    virtual void OnClickBack();
    void OnAppearSceneStart();
    bool Enable() override { return false; }           // only the button on the screen leads back
};

// One that other scenes open, too: its button and the phone's key lead back to them.
class NestedScreen : public TestScreen {
    COMPONENT(NestedScreen, TestScreen)

public:
    void OnClickBack() override;
    bool Enable() override { return true; }
};

}    // namespace tools
