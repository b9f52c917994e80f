#pragma once

namespace Tonvi {

// A volume, pan or pitch that can move steadily to another value. It stands behind every fade. Times are seconds that
// no pause of the game stops.
class AudioParamUpdater {
public:
    float Value() const { return _value; }
    float Target() const { return _target; }
    bool IsMoving() const { return _moving; }

    void Set(float value);
    void MoveTo(float target, float seconds);    // it stays if it's there, even if it was about to leave
    void LowerTo(float target, float seconds);   // nothing if it's already bound for less
    bool Step();                                 // once a frame; whether it has moved
    void Restart();                              // the time since the last step doesn't count

    static double Now();

private:
    float _value = 1, _target = 1, _perSecond = 0;
    double _lastStep = 0;
    bool _moving = false;
};

}    // namespace Tonvi
