// The match menu: every match mode with what is on there now.
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/framework/scene/BodyScreen.h"

class MTHomeBaseObj;

class MTHomeController : public Qm::BodyScreen, public Qm::IBackKeyMessage {
    COMPONENT(MTHomeController, BodyScreen)

    Ref<MTHomeBaseObj> _MTHome;
    Counted _bBusyFirst;                               // until it has been explained

    Answer<bool> begin() override;
    Routine explain();

public:
    void OnAppearSceneStart();
    void OnAppearSceneEnd() { Start(explain()); }
    void OnBackKeyRecieved() override;
};
