// What the ball can be asked for. Requests come ahead of playback and take effect at the time that each names first.
#pragma once

#include "client/match/playback/PlaybackTypes.h"
#include "client/match/playback/PlayerID.h"
#include "engine/data/Geometry.h"

namespace match::playback {

class BallController {
public:
    virtual ~BallController() = default;

    virtual void SetAITarget(double time, Vec3 pos, Vec3 velocity) {}    // where the match AI has it
    virtual void SetPosition(double time, Vec3 pos, Quaternion rot) {}
    virtual void SetBallOwner(double time, PlayerID playerId) {}
    virtual void SetBallFree(double time) {}
    virtual void Trap(double time) {}
    virtual void Kick(double time, double targetTime, Vec3 targetPos, BallOrbit orbit) {}
    virtual void Throw(double time, double targetTime, Vec3 targetPos, BallOrbit orbit) {}
    virtual void SetGoalNetHitDirection(double time, bool scored) {}
};

}    // namespace match::playback
