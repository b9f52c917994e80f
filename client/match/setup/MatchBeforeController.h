// The scene before a match, with the teams as far as they are known.
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/framework/scene/BodyScreen.h"

class MatchBeforeBaseObj;

class MatchBeforeController : public Qm::BodyScreen, public Qm::IBackKeyMessage {
    COMPONENT(MatchBeforeController, BodyScreen)

    Ref<MatchBeforeBaseObj> _matchBefore;

    Answer<bool> begin() override;
    void leave() override;
    void OnDestroyed() override;

public:
    void OnAppearSceneStart();
    void OnBackKeyRecieved() override;
};
