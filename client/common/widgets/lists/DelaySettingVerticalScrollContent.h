// Moves the content of a list whose rows have just changed.
#pragma once

#include "client/Client.h"

class DelaySettingVerticalScrollContent : public Component {
    COMPONENT(DelaySettingVerticalScrollContent, Component)

public:
    void SetDelayLocalPositionY(float posY);           // from where it hangs in the list: 0 shows the first rows
};
