/*
 * The screen around a draw's result: begin prepares body and background, and the scene messages
 * then handle music, bars, fade and the start of the cards.
 */
#pragma once

#include "client/framework/scene/BodyScreen.h"

class GachaResultBaseObj;

class GachaResultController : public Qm::BodyScreen {
    COMPONENT(GachaResultController, BodyScreen)

    Ref<GachaResultBaseObj> _base;

    Answer<bool> begin() override;
    void leave() override;
    Routine showGround();

public:
    bool Enable() override { return false; }           // the back key does nothing: the draw is over
    void OnAppearSceneStart();
    void OnAppearSceneEnd();
    void OnDisappearSceneEnd();
};
