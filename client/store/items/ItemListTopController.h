// The screen of the items that the player holds.
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/framework/scene/BodyScreen.h"

class ItemListTopBaseObj;

class ItemListTopController : public Qm::BodyScreen, public Qm::IBackKeyMessage {
    COMPONENT(ItemListTopController, BodyScreen)

    Ref<ItemListTopBaseObj> _base;
    Counted::Hold _menus;                          // can't be touched while the screen is there

    Answer<bool> begin() override;

public:
    void OnAppearSceneStart();
    void OnDisappearSceneStart();
    void OnBackKeyRecieved() override;
};
