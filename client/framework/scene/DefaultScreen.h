// What is shown for a screen that nobody has built yet: its name, and a way back.
#pragma once

#include "client/framework/scene/SceneManager.h"

namespace engine { class Text; }

namespace Qm {

class DefaultScreen : public Component, public ISceneInfo::BackKey {
    COMPONENT(DefaultScreen, Component)

    Ref<Text> _txtName;

    void OnCreated() override;

public:
    bool Enable() override { return true; }
    void OnClickBack();
    void OnAppearSceneStart();

    static void OfferScenes();    // for every screen that no stored scene has
};

}    // namespace Qm
