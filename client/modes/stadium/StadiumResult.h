// After a match of a stadium event: the bosses that the player has met in it.
#pragma once

#include "client/framework/scene/PlainScreen.h"

class StadiumMeeting;

class RisingStadium2ResultBaseObj : public Component, public Qm::PlainBody {
    COMPONENT(RisingStadium2ResultBaseObj, Component)

    Ref<StadiumMeeting> _meeting;

    Routine play();

public:
    Answer<bool> Setup() override;
    bool HasBars() const override { return false; }
    void OnAppearSceneEnd() override { Start(play()); }
    bool IsBusy() const override;
    void OnClickBackButton() override;                 // takes the boss on
};
