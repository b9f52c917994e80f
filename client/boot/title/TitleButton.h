#pragma once

#include "client/Client.h"

// Widens with tall screens, which show the same width in more pixels.
class TitleButton : public Component {
    COMPONENT(TitleButton, Component)

    void OnStart() override { SetSize(); }

public:
    void SetSize();
};
