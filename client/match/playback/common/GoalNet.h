// The nets of both goals, as the ball meets them. The stadium's model has them; find them by this kind.
#pragma once

namespace model3d {

class GoalNet {
public:
    virtual ~GoalNet() = default;

    bool InToOut = false;                          // the ball is in a goal, and touches its net from inside
    virtual void SetEnable(bool on) = 0;           // off, they hang still
    virtual bool IsStable() const = 0;             // neither moves
    virtual void ForcedUpdate() = 0;               // one step now, in place of that of this frame
    virtual void WaitStable() = 0;                 // they hang still at once
};

}    // namespace model3d
