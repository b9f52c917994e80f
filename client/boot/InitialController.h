// The first screen of every start and restart: sets everything back, meets the server, and loads what all screens need.
#pragma once

#include "client/Client.h"

class TransitionLeader;

class InitialController : public Component {
    COMPONENT(InitialController, Component)

    Ref<Object> _noticeRootObj;
    bool _touchScreen = false;                     // the player wants to go on

    void OnCreated() override;

    Routine initializeProc();
    void prefetchAssetBundles();
    Routine waitForCache();
    void chooseLanguage();
    Routine startBundles();
    Routine dispNoticeProc();

public:
    void OnAppearSceneStart();
    void OnTouchScreen() { _touchScreen = true; }
};

// An empty screen between "Initial" and itself, as a request for the screen that is there already would be dropped.
class InitialRedirectController : public Component {
    COMPONENT(InitialRedirectController, Component)

    void OnStart() override;
};
