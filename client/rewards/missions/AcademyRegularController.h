// The mission screen: what players can do for a reward, on a page for beginners, one for every day, and one for each event.
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/framework/scene/SceneManager.h"

class AcademyRegularBaseObj;

class AcademyRegularController : public Component, public Qm::ISceneInfo::BackKey, public Qm::IBackKeyMessage {
    COMPONENT(AcademyRegularController, Component)

    Ref<Object> _root;
    Ref<AcademyRegularBaseObj> _base;
    bool _footerInteractable = true;                   // before this screen appeared
    bool _begginerExplainState = false;                // whether beginners had been told already when the screen began

    void OnStart() override { Start(start()); }
    Routine start();
    void notifyScreensBelow();

public:
    void OnAppearSceneStart();
    void OnDisappearSceneStart();
    bool Enable() override { return true; }
    void OnBackKeyRecieved() override;
};
