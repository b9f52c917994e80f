// The controller of the common scene, which is loaded first and stays. It makes all managers and asks for the first screen.
#pragma once

#include "client/Client.h"

namespace engine {
class Blueprint;
class Text;
}    // namespace engine

class CommonController : public Component {
    COMPONENT(CommonController, Component)

    Ref<Text> m_InfoText;                  // for developers
    Ref<Object> mDebugButton;
    std::shared_ptr<Blueprint> mDebugSettingBlueprint;
    Ref<Object> mDebugSettingObj;

    void OnCreated() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnPause(bool paused) override;

    Routine startupProc();

public:
    static const char* FirstScene;

    void OnLongTouch(Ref<Object> sender);
    void OnBackKeyEmulate() {}
    void OnDebugDispButtonClicked() {}
};
