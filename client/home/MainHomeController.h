// The home screen: the bottom of every way through the game. It puts together the ground, the body, what opens over it and
// the present box, while the server is asked what is new, and lets the body begin.
#pragma once

#include "client/assets/AssetBundleContainer.h"
#include "client/framework/dialog/PopupBase.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/TransitionLeader.h"
#include "client/rewards/missions/AcademyCommon.h"
#include "client/workdata/enums/Home.h"

class MainHomeBaseObj;
class MainHomePopupObj;

class MainHomeController : public Component, public Qm::ISceneInfo::BackKey, public Qm::IBackKeyMessage, public AcademyCommon::IEventNotifyHome {
    COMPONENT(MainHomeController, Component)

    Ref<Object> _root, _rootPopup;
    Ref<MainHomeBaseObj> _MainHomeBase;
    Ref<MainHomePopupObj> _MainHomePopup;
    CSDEF::HOME::PROC_CAT _homeCat{};
    std::optional<Qm::AssetBundleContainer> _ab;
    TransitionLeader::Hold _loading;
    Counted _rebuilding, _renewing;

    void OnCreated() override;
    void OnStart() override { Start(start()); }

    Routine start();
    Routine showGround(std::string ground);
    Routine loadBody();
    Routine rebuild();
    Routine renew();
    void onWorkUpdateCallback();

public:
    void ShowLoading(bool on);                         // while it's on the screen doesn't appear
    bool IsLoading() const { return bool(_loading); }

    void RebuildMainHome();                            // takes it down and builds it again
    void OnRefleshMissionInfo() override;
    void OnRefleshAll() override;

    void OnAppearSceneStart();
    void OnDisappearSceneStart();
    bool Enable() override { return true; }
    void OnBackKeyRecieved() override;
};
