// What one coin store offers.
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/framework/scene/BodyScreen.h"

class CoinStorePurchaseBaseObj;

class CoinStorePurchaseController : public Qm::BodyScreen, public Qm::IBackKeyMessage {
    COMPONENT(CoinStorePurchaseController, BodyScreen)

    Ref<CoinStorePurchaseBaseObj> _base;

    // Answers false if no body came; _base is then empty, and the handlers have to do without it.
    Answer<bool> begin() override;

public:
    void OnAppearSceneStart();
    void OnAppearSceneEnd();
    void OnBackKeyRecieved() override;
};
