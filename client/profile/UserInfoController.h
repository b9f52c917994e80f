// The profile: the player's name, club, badge, kits and records.
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/framework/scene/BodyScreen.h"

class UserInfoBaseObj;

class UserInfoController : public Qm::BodyScreen, public Qm::IBackKeyMessage {
    COMPONENT(UserInfoController, BodyScreen)

    Ref<UserInfoBaseObj> _CRUserInfoBase;

    Answer<bool> begin() override;

public:
    void OnAppearSceneStart();
    void OnBackKeyRecieved() override;
};
