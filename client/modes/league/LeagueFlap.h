// A flap of the old scoreboard, with a text. It can turn over to another one.
#pragma once

#include "client/Client.h"

namespace engine { class Text; }

class LeagueFlap : public Component {
    COMPONENT(LeagueFlap, Component)

    Ref<Text> _label;

    void stretch(float height);
    Routine turn(std::string text, double delay);

public:
    void Show(const std::string& text);
    void TurnTo(std::string text, double delay = 0);
    Routine FoldUp();                              // out of sight
    Routine FoldDown();
};
