// The scenes of what points bring: before the match, over the screen that leads into it, and after it.
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/framework/scene/BodyScreen.h"

class EPRewardExplainBaseObj;
class EPRewardLotteryBaseObj;

class EPRewardExplainController : public Qm::BodyScreen, public Qm::IBackKeyMessage {
    COMPONENT(EPRewardExplainController, BodyScreen)

    Ref<EPRewardExplainBaseObj> _base;

    Answer<bool> begin() override;

public:
    void OnAppearSceneStart();
    void OnBackKeyRecieved() override;             // by itself, since the screen below refuses to be left meanwhile
};

class EPRewardLotteryController : public Qm::BodyScreen, public Qm::IBackKeyMessage {
    COMPONENT(EPRewardLotteryController, BodyScreen)

    Ref<EPRewardLotteryBaseObj> _base;

    Answer<bool> begin() override;

public:
    void OnAppearSceneStart();
    void OnAppearSceneEnd();
    void OnBackKeyRecieved() override;
};
