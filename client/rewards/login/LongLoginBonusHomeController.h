// The stamp card: thirty days of log-ins, each with its reward.
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/framework/scene/SceneManager.h"

class LongLoginBonusHomeBaseObj;

class LongLoginBonusHomeController : public Component, public Qm::ISceneInfo::BackKey, public Qm::IBackKeyMessage {
    COMPONENT(LongLoginBonusHomeController, Component)

    Ref<Object> _root;
    Ref<LongLoginBonusHomeBaseObj> _base;

    void OnStart() override { Start(start()); }
    Routine start();

public:
    void OnAppearSceneStart();
    void OnAppearSceneEnd();
    bool Enable() override { return true; }
    void OnBackKeyRecieved() override;
};
