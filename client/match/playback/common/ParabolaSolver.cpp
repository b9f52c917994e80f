/*
 * Computes the ball's motion from formulas instead of adding up small steps, so the result hardly
 * depends on the step length. Setters only note a new start; the next `UpdateDelta` resets the
 * motion to it and advances. A flight is worked out from the last touch of the ground, bounce by
 * bounce, until the rebound is too weak and `land` turns it into a roll that slows evenly to a
 * stop. The static functions turn the same formulas round to find a starting velocity.
 */
#include "client/match/playback/common/ParabolaSolver.h"

#include <numbers>

namespace match::ball_physics {

namespace {

// About 1.163 per second, 6.98 m/s² and -8.43 m/s. `FALL` is the speed at which drag balances
// gravity; it's negative because `GRAVITY` is.
constexpr double DECAY = double(DRAG) / MASS, SLOWING = double(ROLLING) / MASS, FALL = MASS * double(GRAVITY) / DRAG;
// Rolling without sliding: one turn for each circumference, about 521 degrees a metre.
constexpr float DEGREES_PER_METRE = 180 / (RADIUS * std::numbers::pi_v<float>);

// The speed nears `fall` exponentially: from 0 with `FALL` it's about -5.8 m/s after 1 s. `wayAt`
// is the integral of this, so the two must be changed together.
double velocityAt(double time, double start, double fall) { return fall + std::exp(-DECAY * time) * (start - fall); }
double wayAt(double time, double start, double fall) { return (start - fall) * (1 - std::exp(-DECAY * time)) / DECAY + fall * time; }

Vec3 flyingVelocity(double time, Vec3 start) {
    return {float(velocityAt(time, start.x, 0)), float(velocityAt(time, start.y, FALL)), float(velocityAt(time, start.z, 0))};
}
Vec3 flownWay(double time, Vec3 start) {
    if (time <= 0) return {};
    return {float(wayAt(time, start.x, 0)), float(wayAt(time, start.y, FALL)), float(wayAt(time, start.z, 0))};
}

double speedOnGround(Vec3 v) { return std::hypot(v.x, v.z); }
// Valid up to the moment of rest; beyond it the formula would run backwards, so `advance` caps the
// time. 7 m/s lasts about 1 s and 3.5 m.
Vec3 rolledWay(double time, Vec3 start) {
    const double speed = speedOnGround(start);
    if (speed == 0) return {};
    return Vec3(start.x, 0, start.z) * float((speed * time - SLOWING * time * time / 2) / speed);
}

// About an axis of no length nothing turns.
Quaternion turn(Vec3 axis, double degrees) {
    if (axis == Vec3()) return {};
    const float half = float(degrees) * std::numbers::pi_v<float> / 360;
    const Vec3 part = axis * std::sin(half);
    return {part.x, part.y, part.z, std::cos(half)};
}

// Level and at right angles to the motion: along +x it's (0, 0, -1). Straight up or down there is
// none.
Vec3 forwardAxis(Vec3 velocity) {
    const auto speed = float(speedOnGround(velocity));
    return speed > 0 ? Vec3(velocity.z / speed, 0, -velocity.x / speed) : Vec3();
}

}    // namespace

void ParabolaSolver::SetTransform(Vec3 pos, Quaternion rot) {
    _startPos = pos;
    // `_rot` is set as well, so `Rot()` answers with it at once, while `Pos()` waits for the next
    // step.
    _startRot = _rot = rot;
    _dirty = _dirtyStartPos = true;
}

Vec3 ParabolaSolver::Velocity() const {
    if (_isStopped) return {};
    const double time = _time - _baseTime;
    if (!_isGround) return flyingVelocity(time, _velocity);
    // On the ground the speed shrinks in proportion to time. The tiny minimum avoids dividing by
    // 0.
    const auto left = float(1 - SLOWING * time / std::max(speedOnGround(_velocity), 1e-9));
    return {_velocity.x * left, _velocity.y, _velocity.z * left};
}

void ParabolaSolver::reset() {
    _basePos = _startPos;
    _velocity = _startVelocity;
    _baseRot = _rot = _startRot;
    _spin = _startSpin;
    _baseTime = _time = 0;
    _isStopped = _isGround = false;
    // At ground height a start with less than 1 m/s upwards counts as rolling, not as a hop.
    if (_startPos.y - RADIUS <= 0 && _startVelocity.y < 1) land();
    else _nextGroundTime = CalcTimeAtHeight(_startVelocity.y, RADIUS - _startPos.y);
}

void ParabolaSolver::land() {
    _isGround = true;
    _rollingStopTime = speedOnGround(_velocity) / SLOWING;
    _isStopped = _rollingStopTime == 0;
}

void ParabolaSolver::UpdateDelta(double seconds) {
    if (std::exchange(_dirty, false)) {
        // If only velocity or spin was set, the new motion starts from the present place and
        // rotation.
        if (!std::exchange(_dirtyStartPos, false)) {
            _startPos = _pos;
            _startRot = _rot;
        }
        reset();
    }
    _bounded = false;
    advance(seconds);
}

void ParabolaSolver::advance(double seconds) {
    constexpr double SHORTEST_FLIGHT = 0.01;
    constexpr float SLOWEST_FALL = 0.5F;           // who rolls along touches the ground in each step
    const double before = _time;
    _time = std::max(0., before + seconds);
    // Earlier bounces aren't stored, so the motion is replayed from its start, at time 0.
    if (_time < _baseTime) {                       // back to before the last bounce
        const double time = _time;
        reset();
        return advance(time);
    }
    double passed = before - _baseTime;
    // One step may hold several bounces. `passed` is the part of this flight done before the step,
    // and it keeps a bounce from counting twice.
    while (!_isGround && passed < _nextGroundTime && _nextGroundTime <= _time - _baseTime) {
        const double touch = _nextGroundTime;
        Vec3 velocity = flyingVelocity(touch, _velocity);
        _basePos += flownWay(touch, _velocity);
        // Removes the small error of the computed time, as the next flight is reckoned from
        // exactly this height.
        _basePos.y = RADIUS;
        _baseTime += touch;
        passed -= touch;
        // Only the first bounce of a step that is fast enough is reported, with its speed before
        // the rebound.
        if (velocity.y < -SLOWEST_FALL && !std::exchange(_bounded, true)) _boundedSpeed = velocity.Length();
        // Falling at 5 m/s it rises at 4. Below 1.25 m/s the rebound is under 1, so the ball lands
        // and rolls.
        if (velocity.y < 0) velocity.y *= -RESTITUTION;
        // The turn of the finished flight must be added before `_spin` is replaced; from here on
        // the ball spins forwards.
        _baseRot = turn(_spin.axis, touch * _spin.rate) * _baseRot;
        _velocity = velocity;
        _spin = {forwardAxis(velocity), velocity.Length() * DEGREES_PER_METRE};
        _nextGroundTime = velocity.y < 1 ? 0 : CalcTimeAtHeight(velocity.y, 0);
        if (_nextGroundTime <= SHORTEST_FLIGHT) land();
    }
    double time = _time - _baseTime;
    Vec3 way;
    if (!_isGround) {
        way = flownWay(time, _velocity);
    } else if (!_isStopped) {
        _isStopped = time >= _rollingStopTime;
        way = rolledWay(std::min(time, _rollingStopTime), _velocity);
    }
    _pos = _basePos + way;
    _pos.y = std::max(_pos.y, RADIUS);
    if (_isStopped) {
        // Later steps add no way to a stopped ball, so its final place has to become the base.
        _basePos = _pos;
        return;
    }
    // On the ground it turns by distance covered, in the air by time.
    _rot = turn(_spin.axis, _isGround ? speedOnGround(way) * DEGREES_PER_METRE : time * _spin.rate) * _baseRot;
}

// Halley's way to the root, from twice the time to the highest point.
double ParabolaSolver::CalcTimeAtHeight(double speed, double height) {
    // For 5 m/s this starts at about 0.8 s, on the falling side, so that the search finds the way
    // down and not the way up.
    double time = speed > 0 ? 2 * std::log(1 - speed / FALL) / DECAY : 0;
    // At the highest point the slope is 0 and would end the search at once.
    if (velocityAt(time, speed, FALL) == 0) time = 1;
    double error = wayAt(time, speed, FALL) - height;
    for (int i = 0; i < 10 && std::abs(error) >= 1e-4; ++i) {
        const double slope = velocityAt(time, speed, FALL);
        // Tries Newton's step, then scales it by the error still left there.
        const double next = wayAt(time - error / slope, speed, FALL) - height;
        const double divisor = slope * (error - next);
        if (slope == 0 || divisor == 0 || !std::isfinite(divisor)) break;
        time -= error * error / divisor;
        error = wayAt(time, speed, FALL) - height;
    }
    return std::max(time, 0.);
}

Vec3 ParabolaSolver::CalcMovingVelocityOnTime(Vec3 from, Vec3 to, double seconds) {
    from.y = std::max(from.y, RADIUS);
    to.y = std::max(to.y, RADIUS);
    const Vec3 way = to - from;
    const double time = std::max(seconds, 0.001), part = 1 - std::exp(-DECAY * time);
    // `wayAt` solved for its start. For 10 m in 1 s at level height it gives about 16.9 m/s
    // forwards and 5.8 m/s upwards.
    const auto start = [&](double way, double fall) { return float((way - fall * time) * DECAY / part + fall); };
    return {start(way.x, 0), start(way.y, FALL), start(way.z, 0)};
}

Vec3 ParabolaSolver::CalcRollingVelocityOnTime(Vec3 from, Vec3 to, double seconds) {
    const Vec3 way = to - from;
    const double length = speedOnGround(way), time = std::max(seconds, 0.001);
    if (length == 0) return {};
    // The average speed plus half of what the roll loses: 10 m in 1 s needs 10 + 3.49 m/s.
    return Vec3(way.x, 0, way.z) * float((length / time + SLOWING * time / 2) / length);
}

}    // namespace match::ball_physics
