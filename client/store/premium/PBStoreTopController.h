// The store: balls, stamina, and more room for cards.
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/framework/scene/BodyScreen.h"

class PBStoreTopBaseObj;

class PBStoreTopController : public Qm::BodyScreen, public Qm::IBackKeyMessage {
    COMPONENT(PBStoreTopController, BodyScreen)

    Ref<PBStoreTopBaseObj> _base;

    Answer<bool> begin() override;

public:
    void OnAppearSceneStart();
    void OnBackKeyRecieved() override;
};
