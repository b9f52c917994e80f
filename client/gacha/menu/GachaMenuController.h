/*
 * The screen around GachaMenuBaseObj: begin() builds the body, and the scene messages then drive
 * the bars and the first explanation.
 */
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/framework/scene/BodyScreen.h"

class GachaMenuBaseObj;

class GachaMenuController : public Qm::BodyScreen, public Qm::IBackKeyMessage {
    COMPONENT(GachaMenuController, BodyScreen)

    Ref<GachaMenuBaseObj> _base;
    std::shared_ptr<void> _arriving;                   // nothing can be touched until the screen has been explained

    Answer<bool> begin() override;
    Routine explain();

public:
    void OnAppearSceneStart();
    // Started as a routine, since this message itself can't wait.
    void OnAppearSceneEnd() { Start(explain()); }
    void OnDisappearSceneEnd();
    void OnBackKeyRecieved() override;
};
