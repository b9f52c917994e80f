// A new player's first quarter of an hour, from the story to his account.
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/framework/scene/BodyScreen.h"

class TutorialMainBaseObj;

class TutorialMainController : public Qm::BodyScreen, public Qm::IBackKeyMessage {
    COMPONENT(TutorialMainController, BodyScreen)

    Ref<TutorialMainBaseObj> _TutorialMainBase;

    Answer<bool> begin() override;
    void leave() override;

public:
    void OnAppearSceneStart();
    void OnBackKeyRecieved() override;

    Ref<TutorialMainBaseObj> getTutorialMainObject() const;        // for developers
};
