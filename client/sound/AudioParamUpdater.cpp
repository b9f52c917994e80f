/*
 * Moves one number in a straight line over real time. MoveTo fixes the speed, and each Step adds
 * that speed times the seconds since the last one.
 */
#include "client/sound/AudioParamUpdater.h"

namespace Tonvi {

double AudioParamUpdater::Now() { return engine::World::RealTime(); }

void AudioParamUpdater::Set(float value) {
    _value = value;
    _moving = false;
}

void AudioParamUpdater::MoveTo(float target, float seconds) {
    _target = target;
    // From 1 to 0 in 2 seconds is -0.5 a second. Without a duration the speed stays 0, which Step
    // takes as a jump to the target.
    _perSecond = seconds > 0 ? (target - _value) / seconds : 0;
    _lastStep = Now();
    _moving = _value != target;
}

void AudioParamUpdater::LowerTo(float target, float seconds) {
    if (_target >= target) MoveTo(target, seconds);
}

bool AudioParamUpdater::Step() {
    if (!_moving) return false;
    const float left = _target - _value, step = _perSecond * float(Now() - _lastStep);
    _lastStep = Now();
    _moving = _perSecond != 0 && std::abs(step) < std::abs(left);
    _value = _moving ? _value + step : _target;
    return true;
}

void AudioParamUpdater::Restart() { _lastStep = Now(); }

}    // namespace Tonvi
