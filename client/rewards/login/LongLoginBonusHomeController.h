// The stamp card: thirty days of log-ins, each with its reward.
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/framework/scene/BodyScreen.h"

class LongLoginBonusHomeBaseObj;

class LongLoginBonusHomeController : public Qm::BodyScreen, public Qm::IBackKeyMessage {
    COMPONENT(LongLoginBonusHomeController, BodyScreen)

    Ref<LongLoginBonusHomeBaseObj> _base;

    Answer<bool> begin() override;
    void leave() override;

public:
    void OnAppearSceneStart();
    void OnAppearSceneEnd();
    void OnBackKeyRecieved() override;
};
