// A rival has shown up: he appears in a short film, and "OK" leads to him.
#pragma once

#include "client/framework/scene/PlainScreen.h"

class RivalMatchDispRivalVanimObj;

class RivalMatchEncountRivalBaseObj : public Component, public Qm::PlainBody {
    COMPONENT(RivalMatchEncountRivalBaseObj, Component)

    Ref<RivalMatchDispRivalVanimObj> _rival;
    Ref<Object> _objButtonOk;

    Routine play();

public:
    Answer<bool> Setup() override;
    bool HasFooter() const override { return false; }
    void OnAppearSceneEnd() override { Start(play()); }
    void OnClickBackButton() override;
};
