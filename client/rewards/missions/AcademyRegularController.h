// The mission screen: what players can do for a reward, on a page for beginners, one for every day, and one for each event.
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/framework/scene/BodyScreen.h"

class AcademyRegularBaseObj;

class AcademyRegularController : public Qm::BodyScreen, public Qm::IBackKeyMessage {
    COMPONENT(AcademyRegularController, BodyScreen)

    Ref<AcademyRegularBaseObj> _base;
    Counted::Hold _menus;                              // can't be touched while the screen is there
    bool _begginerExplainState = false;                // whether beginners had been told already when the screen began

    Answer<bool> begin() override;
    void notifyScreensBelow();

public:
    void OnAppearSceneStart();
    void OnDisappearSceneStart();
    void OnBackKeyRecieved() override;
};
