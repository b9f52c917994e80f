// The screen on which players look at their decks and edit them.
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/framework/scene/SceneManager.h"
#include "client/net/commands/User.h"

class FormationMainBaseObj;

class FormationMainController : public Component, public Qm::ISceneInfo::BackKey, public Qm::IBackKeyMessage, public Qm::IScenePreEnd {
    COMPONENT(FormationMainController, Component)

    Ref<Object> _root;
    Ref<FormationMainBaseObj> _FormationMainBase;
    Running _saving;

    void OnStart() override { Start(start()); }
    void OnDestroyed() override;
    Routine start();
    void reportDeckValue();
    Routine tellBest(Qm::Net::User::MissionMaxDeckValue best);
    Routine requestSaveCurrentDeck(std::uint32_t deckId);

public:
    void OnAppearSceneStart();
    void OnAppearSceneEnd();
    bool Enable() override { return true; }
    void OnBackKeyRecieved() override;
    bool Exec() override;                              // the deck shown last becomes the current one
    bool IsBusy() override { return bool(_saving); }
};
