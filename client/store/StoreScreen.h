// The screens of all stores: each has bars around it, and a body that says when it can be left. XController shows XBaseObj.
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/framework/scene/BodyScreen.h"

struct StoreBody {
    virtual ~StoreBody() = default;
    virtual void Setup() = 0;
    virtual void OnAppearSceneEnd() {}             // it stands there
    virtual bool IsBusy() const { return !_busy.IsFree(); }
    virtual void OnClickBackButton() = 0;

protected:
    Counted _busy;
    Counted::Hold _leaving;                        // another screen was asked for: nothing else begins here

    void goBack();                                 // to where the player came from
};

class StoreScreen : public Qm::BodyScreen, public Qm::IBackKeyMessage {
    COMPONENT(StoreScreen, BodyScreen)

    Ref<StoreBody> _base;

    Answer<bool> begin() override;

public:
    void OnAppearSceneStart();
    void OnAppearSceneEnd();
    void OnBackKeyRecieved() override;
};

struct CoinStoreTopController : StoreScreen { COMPONENT(CoinStoreTopController, StoreScreen) };
struct CoinStorePurchaseController : StoreScreen { COMPONENT(CoinStorePurchaseController, StoreScreen) };
struct PBStoreTopController : StoreScreen { COMPONENT(PBStoreTopController, StoreScreen) };
struct PBStorePurchaseController : StoreScreen { COMPONENT(PBStorePurchaseController, StoreScreen) };

// Nothing is sold there any more: it leads back to where the player came from.
class ShopMenuController : public Component, public Qm::ISceneInfo::BackKey {
    COMPONENT(ShopMenuController, Component)

public:
    bool Enable() override { return true; }
    void BackScene() { Qm::SceneManager::Instance()->RequestScene(Qm::SceneManager::Action::Back); }
};
