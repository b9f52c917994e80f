// The screen with the player's cards, where they also grow and are sold. The body does it all.
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/framework/scene/SceneManager.h"

class CardListTopBaseObj;

class CardListTopController : public Component, public Qm::ISceneInfo::BackKey, public Qm::IBackKeyMessage {
    COMPONENT(CardListTopController, Component)

    Ref<Object> _root;
    Ref<CardListTopBaseObj> _base;
    std::shared_ptr<void> _spinner;                // until the screen has appeared

    void OnStart() override { Start(start()); }
    void OnDestroyed() override { _spinner = {}; }
    Routine start();
    Routine leave();

public:
    void OnAppearSceneStart();
    void OnAppearSceneEnd();
    void OnDisappearSceneStart();
    void OnDisappearSceneEnd();
    bool Enable() override { return true; }
    void OnBackKeyRecieved() override;
};

// A scene that only leads back.
class CardMenuController : public Component, public Qm::ISceneInfo::BackKey {
    COMPONENT(CardMenuController, Component)

    void BackScene();

public:
    bool Enable() override { return true; }
};
