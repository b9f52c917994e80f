// Stops the ball in a goal, without being seen to move.
#pragma once

#include "client/Client.h"
#include "client/match/playback/common/GoalNet.h"

namespace match {

class StillGoalNet : public Component, public model3d::GoalNet {
    COMPONENT(StillGoalNet, Component)

    bool _isOn = false;
    double _restsFrom = 0;                             // of the match's clock

public:
    void SetEnable(bool on) override { _isOn = on; }
    bool IsStable() const override;
    void ForcedUpdate() override;
    void WaitStable() override { _restsFrom = 0; }
};

}    // namespace match
