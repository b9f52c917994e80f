// Leads the client to another game server: one of those that the build knows, or any that is typed in. The choice lasts as long as
// the client runs.
#pragma once

#include "client/framework/scene/SceneManager.h"

namespace engine { class InputField; }

class DbgSysSelectServerController : public Component, public Qm::ISceneInfo::BackKey {
    COMPONENT(DbgSysSelectServerController, Component)

    Ref<InputField> _url;

public:
    bool Enable() override { return false; }

    void OnServerClick(const std::string& setting);    // its name in the build's settings, such as DevMainUrl
    void OnServerUrlClick();
    void OnBackButtonClick();
    static void changeServerUrl(std::string apiServerUrl);
};
