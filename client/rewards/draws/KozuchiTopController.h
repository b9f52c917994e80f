// The lucky mallet: each tap shakes some money out of it.
#pragma once

#include "client/framework/scene/BodyScreen.h"

class KozuchiTopBaseObj;

class KozuchiTopController : public Qm::BodyScreen {
    COMPONENT(KozuchiTopController, BodyScreen)

    Ref<KozuchiTopBaseObj> _base;

    Answer<bool> begin() override;

public:
    void OnAppearSceneStart();
    void OnAppearSceneEnd();
    bool Enable() override { return false; }
};
