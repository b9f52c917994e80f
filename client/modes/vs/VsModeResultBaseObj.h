// After a match on the ladder: coins, points and how far they lead, players to support.
#pragma once

#include "client/framework/scene/PlainScreen.h"

class VsModeResultApResult;

class VsModeResultBaseObj : public Component, public Qm::PlainBody {
    COMPONENT(VsModeResultBaseObj, Component)

    Ref<VsModeResultApResult> _objVsModeResultApResult;

    Routine playAnimation();

public:
    Answer<bool> Setup() override;
    void OnAppearSceneEnd() override { Start(playAnimation()); }
    bool HasFooter() const override { return false; }
    void OnClickBackButton() override;             // goes on where a button would
};
