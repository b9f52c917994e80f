// Breaks the lines of a Japanese text where a reader expects it, and gives them to the text widget of its object.
#pragma once

#include "client/Client.h"

class Kinsoku : public Component {
    COMPONENT(Kinsoku, Component)

public:
    void SetText(std::string text);
};
