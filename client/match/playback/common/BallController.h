// What the ball can be asked for. Requests come ahead of playback and take effect at the time that each names first.
#pragma once

#include "client/match/playback/PlaybackTypes.h"
#include "client/match/playback/PlayerID.h"
#include "engine/data/Geometry.h"

#include <memory>

namespace match::playback {

// What holds a ball that doesn't move by itself: a hand, or a foot between two touches.
class IBallAnchor {
public:
    virtual ~IBallAnchor() = default;
    virtual bool Enable() const = 0;               // it holds the ball at present
    virtual bool Seek(double time) = 0;            // false: not ready yet, ask again
    virtual Vec3 Pos() const = 0;
    virtual Quaternion Rot() const = 0;
};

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

    // --- For the footballer who has it
    virtual void Dribble(double time, double targetTime, Vec3 targetPos, BallOrbit orbit) {}
    virtual void Stop(double time) {}
    virtual void StopDribble(double time) {}
    virtual void SetBallOwnerImmediatery(PlayerID playerId) {}
    virtual void SetAnchor(std::shared_ptr<IBallAnchor> anchor) {}
    virtual Vec3 CurrentPos() const { return {}; }
    virtual Vec3 GetFuturePos(double time) const { return {}; }                // if nobody touches it
    virtual Vec3 MoveFrom() const { return {}; }   // where it was last played from
    virtual bool IsKicked(double time) const { return false; }                 // and not about to arrive
};

}    // namespace match::playback
