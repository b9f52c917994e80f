// The draw of a campaign: players open present boxes with campaign points, or for free, until all rewards are taken.
#pragma once

#include "client/framework/scene/BodyScreen.h"

class TcHomeController : public Qm::BodyScreen {
    COMPONENT(TcHomeController, BodyScreen)

    Answer<bool> begin() override;
    Routine greet();

public:
    void OnAppearSceneEnd() { Start(greet()); }
};
