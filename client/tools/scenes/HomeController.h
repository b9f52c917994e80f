// The hub of developers: a button for each of the main menus, and back to the list of all scenes. Players have MainHome.
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/framework/scene/SceneManager.h"

class HomeController : public Component, public Qm::ISceneInfo::BackKey, public Qm::IBackKeyMessage {
    COMPONENT(HomeController, Component)

    void OnMatchMenuButtonClicked() { changeNextScene("MTHome"); }
    void OnCardMenuButtonClicked() { changeNextScene("CardMenu"); }
    void OnGachaMenuButtonClicked() { changeNextScene("GachaMenu"); }
    void OnShopMenuButtonClicked() { changeNextScene("ShopMenu"); }
    void OnOtherMenuButtonClicked() { changeNextScene("OtherMenu"); }
    void OnBackButtonClicked() { OnBackKeyRecieved(); }
    void changeNextScene(const char* sceneName);

public:
    void OnAppearSceneStart();
    void OnBackKeyRecieved() override;
    bool Enable() override { return true; }
};
