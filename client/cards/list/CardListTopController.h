// The screen with the player's cards, where they also grow and are sold. The body does it all.
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/framework/scene/BodyScreen.h"

class CardListTopBaseObj;

class CardListTopController : public Qm::BodyScreen, public Qm::IBackKeyMessage {
    COMPONENT(CardListTopController, BodyScreen)

    Ref<CardListTopBaseObj> _base;
    std::shared_ptr<void> _spinner;                // until the screen has appeared

    Answer<bool> begin() override;
    void OnDestroyed() override { _spinner = {}; }

public:
    void OnAppearSceneStart();
    void OnAppearSceneEnd();
    void OnDisappearSceneStart();
    void OnDisappearSceneEnd();
    void OnBackKeyRecieved() override;
};

// A scene that only leads back.
class CardMenuController : public Component, public Qm::ISceneInfo::BackKey {
    COMPONENT(CardMenuController, Component)

    void BackScene();

public:
    bool Enable() override { return true; }
};
