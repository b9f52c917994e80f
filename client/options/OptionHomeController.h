/*
 * Declares the settings screen, which holds the body, answers the back key and brings sound
 * samples that last as long as its scene.
 */
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/framework/scene/BodyScreen.h"

class OptionHomeBaseObj;

class OptionHomeController : public Qm::BodyScreen, public Qm::IBackKeyMessage {
    COMPONENT(OptionHomeController, BodyScreen)

    Ref<OptionHomeBaseObj> _base;

    Answer<bool> begin() override;
    Routine loadSamples();

public:
    void OnAppearSceneStart();
    void OnDisappearSceneStart();
    void OnBackKeyRecieved() override;
};
