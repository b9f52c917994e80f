// The display of a made-up match: its panels are on their layers, players run about, and what is tapped happens in it.
#pragma once

#include "tests/support/MadeUpMatch.h"

class MatchBoard : public Component {
    COMPONENT(MatchBoard, Component)

    Ref<Object> _stage;

    void OnCreated() override;
    void OnUpdate() override;
    void OnDestroyed() override { _match = nullptr; }
    void OnCutIn();
    void OnTime(int seconds);
    void OnGoal();
    void OnShootout();
    void OnKick();
    void OnShow(std::string layout);
    void OnTrigger(std::string name);
    void OnSpeed(float speed);

    std::unique_ptr<MadeUpMatch> _match;
    int _kicks = 0;
};
