// A notice that comes while the player is in the game: a strip at the top of the screen, whose text runs through it.
#pragma once

#include "client/Client.h"

class Marquee;

class CommonPush : public Component {
    COMPONENT(CommonPush, Component)

    Ref<Object> _imageBg;
    Ref<Marquee> _marquee;

    Routine show(float seconds);
    void moveTo(float y);

public:
    static void Show(const std::string& message, float seconds);    // at least so long; dropped while another one is there
    static bool CheckEnable();                     // one is there
    static void OnClose();
};
