/*
 * Declares the controller of the club supporters' screen, which loads the body in begin and passes
 * it the back key and the notice from the missions.
 */
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/framework/scene/BodyScreen.h"
#include "client/rewards/missions/AcademyCommon.h"

class ClubSupportersTopBaseObj;

class ClubSupportersTopController : public Qm::BodyScreen, public Qm::IBackKeyMessage, public AcademyCommon::IEventNotifyOther {
    COMPONENT(ClubSupportersTopController, BodyScreen)

    Ref<ClubSupportersTopBaseObj> _clubSupportersTopBaseObj;

    Answer<bool> begin() override;

public:
    void OnAppearSceneStart();
    void OnBackKeyRecieved() override;
    void OnRefleshMissionInfo() override;
};
