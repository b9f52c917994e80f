/*
 * The scene after a match that loads the screen of what was learnt, starts its gauges and passes
 * the back key on to it.
 */
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/framework/scene/BodyScreen.h"

class MatchGetExpBaseObj;

class MatchGetExpController : public Qm::BodyScreen, public Qm::IBackKeyMessage {
    COMPONENT(MatchGetExpController, BodyScreen)

    Ref<MatchGetExpBaseObj> _base;

    Answer<bool> begin() override;

public:
    void OnAppearSceneStart();
    void OnAppearSceneEnd();
    void OnBackKeyRecieved() override;             // the gauges end at once, too
};
