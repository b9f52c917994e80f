/*
 * Declares the controller that owns the screen's body. Its busy state is reported through Exec
 * too, and _base stays empty until begin has loaded it, so the message handlers check it.
 */
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/framework/scene/BodyScreen.h"

class SupporterMainBaseObj;

class SupporterMainController : public Qm::BodyScreen, public Qm::IBackKeyMessage, public Qm::IScenePreEnd {
    COMPONENT(SupporterMainController, BodyScreen)

    Ref<SupporterMainBaseObj> _base;

    Answer<bool> begin() override;

public:
    void OnAppearSceneStart();
    void OnAppearSceneEnd();
    void OnBackKeyRecieved() override;
    bool Exec() override { return IsBusy(); }
    bool IsBusy() override;                            // a list asks: the next screen will want to
};
