// How a ball flies, bounces, rolls and comes to rest, and how it must start to arrive in time. Metres, seconds, degrees;
// y points up, and the ground is at 0.
#pragma once

#include "engine/data/Geometry.h"

namespace match::ball_physics {

using engine::Quaternion, engine::Vec3;

constexpr float GRAVITY = -9.80665F, RESTITUTION = 0.8F, DRAG = 0.5F, ROLLING = 3, MASS = 0.43F, RADIUS = 0.11F;

class ParabolaSolver {
public:
    // What is set here takes effect with the next step.
    void SetTransform(Vec3 pos, Quaternion rot);
    void SetVelocity(Vec3 velocity) { _startVelocity = velocity, _dirty = true; }
    void SetAngulerVelocity(Vec3 axis, float degreesPerSecond) { _startSpin = {axis, degreesPerSecond}, _dirty = true; }

    void UpdateDelta(double seconds);              // may go back
    Vec3 Pos() const { return _pos; }
    Quaternion Rot() const { return _rot; }
    Vec3 Velocity() const;
    bool Grounded() const { return _isGround; }
    // Whether the ball bounced in the last step, and how fast it was just before.
    bool Bounded() const { return _bounded; }
    float BoundedSpeedMagnitude() const { return _boundedSpeed; }

    // The start of a flight, or of a roll, that comes from one place to another in that time.
    static Vec3 CalcMovingVelocityOnTime(Vec3 from, Vec3 to, double seconds);
    static Vec3 CalcRollingVelocityOnTime(Vec3 from, Vec3 to, double seconds);
    // After how long something that starts upwards at that speed comes down to that height above its start.
    static double CalcTimeAtHeight(double speed, double height);

private:
    struct Spin { Vec3 axis{1, 0, 0}; float rate = 0; };

    // The motion since the last touch of the ground, which was at `_baseTime`.
    Vec3 _basePos, _velocity;
    Quaternion _baseRot;
    Spin _spin;
    double _baseTime = 0, _time = 0, _nextGroundTime = 0, _rollingStopTime = 0;
    bool _isGround = true, _isStopped = true;

    Vec3 _startPos, _startVelocity, _pos;
    Quaternion _startRot, _rot;
    Spin _startSpin;
    bool _dirty = true, _dirtyStartPos = true, _bounded = false;
    float _boundedSpeed = 0;

    void reset();
    void advance(double seconds);
    void land();
};

}    // namespace match::ball_physics
