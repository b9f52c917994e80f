// The display of a made-up match: its panels are on their layers, players run about, and what is tapped happens in it.
#pragma once

#include "client/Client.h"

namespace match::panel { class IPanel; }

class MatchBoard : public Component {
    COMPONENT(MatchBoard, Component)

    Ref<Object> _stage;

    void OnCreated() override;
    void OnUpdate() override;
    void OnDestroyed() override;
    void OnCutIn();
    void OnTime(int seconds);
    void OnGoal();
    void OnShootout();
    void OnKick();
    void OnShow(std::string layout);
    void OnTrigger(std::string name);
    void OnSpeed(float speed);
    void show(const std::string& panel);

    std::vector<std::unique_ptr<match::panel::IPanel>> _panels;
    int _kicks = 0;
    float _speed = 1;
};
