// The list of all coin stores.
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/framework/scene/BodyScreen.h"

class CoinStoreTopBaseObj;

class CoinStoreTopController : public Qm::BodyScreen, public Qm::IBackKeyMessage {
    COMPONENT(CoinStoreTopController, BodyScreen)

    Ref<CoinStoreTopBaseObj> _base;

    // Waits for the body to load, sets it up and answers whether there is one; the handlers use
    // the _base that it leaves.
    Answer<bool> begin() override;

public:
    void OnAppearSceneStart();
    void OnAppearSceneEnd();
    void OnBackKeyRecieved() override;
};
