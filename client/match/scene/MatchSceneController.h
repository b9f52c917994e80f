// The match itself: both halves one after the other, and the scenes around them.
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/match/setup/MatchMode.h"

namespace MatchScene {

class MatchSceneController : public Component, public Qm::ISceneInfo::BackKey, public Qm::IBackKeyMessage {
    COMPONENT(MatchSceneController, Component)

    bool _isReady = false, _isOver = false;
    bool _isShownOnly = false;                         // nobody has asked the server for it
    bool _hasScenes = false;                           // with line-up, half time and end

    void OnStart() override { Start(start()); }
    void OnDestroyed() override;
    Routine start();
    Routine play();
    Answer<bool> playStage(std::string stage);         // false if the match is over
    void leave(const MatchDataManager::SceneInfo& next);

public:
    void OnAppearSceneEnd() { if (_isReady) Start(play()); }
    bool Enable() override { return true; }
    void OnBackKeyRecieved() override;
};

}    // namespace MatchScene
