// The scene of a match: gets everything ready that its body needs, which then plays the match.
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/framework/scene/SceneManager.h"
#include "client/match/scene/MatchSceneConfig.h"
#include "client/sound/LoopSound.h"

namespace MatchScene {

class MatchSceneBaseObj;

class MatchSceneController : public Component, public Qm::ISceneInfo::BackKey, public Qm::IBackKeyMessage {
    COMPONENT(MatchSceneController, Component)

    Ref<Object> _root;
    Ref<MatchSceneBaseObj> _Base;
    std::optional<LoopSound> _crowd;

    void OnStart() override { Start(start()); }
    void OnDestroyed() override;
    Routine start();
    Answer<bool> begin();
    void playMusic();
    SCENE resumePoint() const;

public:
    void OnAppearSceneEnd();
    bool Enable() override { return true; }
    void OnBackKeyRecieved() override;
};

Routine SwitchMasterDataForReplay();                   // to the tables that the match was played with

}    // namespace MatchScene
