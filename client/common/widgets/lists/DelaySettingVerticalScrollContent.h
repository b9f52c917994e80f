// Moves the content of a list once its new rows have been laid out: until then that place may not exist.
#pragma once

#include "client/Client.h"

class DelaySettingVerticalScrollContent : public Component {
    COMPONENT(DelaySettingVerticalScrollContent, Component)

    void OnRectChanged() override;

    std::optional<float> _request;

public:
    void SetDelayLocalPositionY(float posY) { _request = posY; }       // at the next change of its size
};
