// The small menu that the home screen opens. All it does itself is to lead back.
#pragma once

#include "client/framework/scene/SceneManager.h"

class OtherMenuController : public Component, public Qm::ISceneInfo::BackKey {
    COMPONENT(OtherMenuController, Component)

public:
    bool Enable() override { return true; }
    void BackScene() { Qm::SceneManager::Instance()->RequestScene(Qm::SceneManager::Action::Back); }
};
