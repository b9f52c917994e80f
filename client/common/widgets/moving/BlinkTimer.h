// Images that blink together: those with a BlinkImage, below one timer.
#pragma once

#include "client/Client.h"

class BlinkTimer : public Component {
    COMPONENT(BlinkTimer, Component)

    float _intervalSec = 0;                // 0: no blinking

    void OnUpdate() override;

    float _timer = 0;

public:
    bool BlinkEnable = false;              // whether they are shown now

    float IntervalSec() const { return _intervalSec; }
    void SetIntervalSec(float seconds);
    void resetTimer() { _timer = 0; }
};

class BlinkImage : public Component {
    COMPONENT(BlinkImage, Component)

    void OnUpdate() override;
};
