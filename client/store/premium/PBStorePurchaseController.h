// Where premium balls are bought.
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/framework/scene/BodyScreen.h"

class PBStorePurchaseBaseObj;

// Its body does the selling. This screen only creates it in begin and passes on the back key while
// it is not busy.
class PBStorePurchaseController : public Qm::BodyScreen, public Qm::IBackKeyMessage {
    COMPONENT(PBStorePurchaseController, BodyScreen)

    Ref<PBStorePurchaseBaseObj> _base;

    Answer<bool> begin() override;

public:
    void OnAppearSceneStart();
    void OnBackKeyRecieved() override;
};
