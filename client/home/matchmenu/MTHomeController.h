// The match menu: every match mode with what is on there now.
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/framework/scene/SceneManager.h"

class MTHomeBaseObj;

class MTHomeController : public Component, public Qm::ISceneInfo::BackKey, public Qm::IBackKeyMessage {
    COMPONENT(MTHomeController, Component)

    Ref<MTHomeBaseObj> _MTHome;
    Ref<Object> _root;
    Counted _bBusyFirst;                               // until it has been explained

    void OnStart() override { Start(start()); }
    Routine start();
    Routine explain();

public:
    void OnAppearSceneStart();
    void OnAppearSceneEnd() { Start(explain()); }
    bool Enable() override { return true; }
    void OnBackKeyRecieved() override;
};
