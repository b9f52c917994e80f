// A screen that leads back to where the player came from. Nothing else is sold there.
#pragma once

#include "client/framework/scene/SceneManager.h"

class ShopMenuController : public Component, public Qm::ISceneInfo::BackKey {
    COMPONENT(ShopMenuController, Component)

public:
    bool Enable() override { return true; }
    void BackScene() { Qm::SceneManager::Instance()->RequestScene(Qm::SceneManager::Action::Back); }
};
