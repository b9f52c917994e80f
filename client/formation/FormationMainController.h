// The screen on which players look at their decks and edit them.
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/framework/scene/BodyScreen.h"
#include "client/net/commands/User.h"

class FormationMainBaseObj;

class FormationMainController : public Qm::BodyScreen, public Qm::IBackKeyMessage, public Qm::IScenePreEnd {
    COMPONENT(FormationMainController, BodyScreen)

    Ref<FormationMainBaseObj> _FormationMainBase;
    Running _saving;

    Answer<bool> begin() override;
    void OnDestroyed() override;
    void reportDeckValue();
    Routine tellBest(Qm::Net::User::MissionMaxDeckValue best);
    Routine requestSaveCurrentDeck(std::uint32_t deckId);

public:
    void OnAppearSceneStart();
    void OnAppearSceneEnd();
    void OnBackKeyRecieved() override;
    bool Exec() override;                              // the deck shown last becomes the current one
    bool IsBusy() override { return bool(_saving); }
};
