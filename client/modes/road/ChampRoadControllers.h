// The scenes of the first road: its stages, and the opponents of one of them.
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/framework/scene/BodyScreen.h"

class ChampRoadList;

class ChampRoadScreen : public Qm::BodyScreen, public Qm::IBackKeyMessage {
    COMPONENT(ChampRoadScreen, BodyScreen)

    Ref<ChampRoadList> _base;

    Answer<bool> begin() override;

protected:
    virtual const char* body() const { return ""; }

public:
    void OnAppearSceneStart();
    void OnBackKeyRecieved() override;
};

class CRSelectLeagueController : public ChampRoadScreen {
    COMPONENT(CRSelectLeagueController, ChampRoadScreen)

    const char* body() const override { return "CRSelectLeagueBaseObj"; }
    void leave() override;                         // there are no stages
};

class CRHomeController : public ChampRoadScreen {
    COMPONENT(CRHomeController, ChampRoadScreen)

    const char* body() const override { return "CRHomeBaseObj"; }
};
