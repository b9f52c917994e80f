// Where a lost match on the first road leads to: how the team gets stronger, and back to the road.
#pragma once

#include "client/common/DrxCommon.h"
#include "client/framework/dialog/PopupBase.h"
#include "client/framework/scene/BodyScreen.h"

class CRGameOverBaseObj : public Component {
    COMPONENT(CRGameOverBaseObj, Component)

    Ref<Object> _objVanimBg;                       // the place of the moving ground
    DrxCommon _drxCom;

    void onClickGacha();
    void onClickTraining();

public:
    Routine Setup();
    void onClickOk();
};

class CRGameOverController : public Qm::BodyScreen, public Qm::IBackKeyMessage {
    COMPONENT(CRGameOverController, BodyScreen)

    Ref<CRGameOverBaseObj> _base;

    Answer<bool> begin() override;

public:
    void OnAppearSceneStart();
    void OnBackKeyRecieved() override;
};
