/*
 * Adds up the time of a press frame by frame and sends long touches and repeats to NotifyTarget. A
 * click is sent unless the press became a long touch, so also after repeats.
 */
#include "client/common/widgets/buttons/TouchEx.h"

STORED(TouchEx)

bool TouchEx::LongtouchInfo::Step(float seconds) {
    if (!Enable || _notified) return false;
    _pressedSec += seconds;
    // _notified stays true until Reset(), so a press gives one long touch.
    return _notified = _pressedSec >= LongtouchSec;
}

bool TouchEx::RepeatInfo::Step(float seconds) {
    if (!Enable) return false;
    _pressedSec += seconds;
    if (_pressedSec < _limitSec) return false;
    // The rest carries over: with 0.25 and 0.065 seconds and frames of 0.1, the first comes at 0.3
    // with 0.05 left, the next at 0.4.
    _pressedSec -= _limitSec;
    _limitSec = RepeatSec;
    ++_count;
    return true;
}

void TouchEx::OnPointerDown(const PointerEvent&) {
    _notified = false;
    Pressed = true;
    _longtouch.Reset();
    _repeat.Reset();
}

void TouchEx::OnUpdate() {
    if (!Pressed) return;
    const auto seconds = float(World::Delta());
    if (_longtouch.Step(seconds)) {
        _notified = true;
        // Ends the press, so that no repeats follow a long touch.
        Pressed = false;
        Send(NotifyTarget, &ILongTouchMessage::OnLongTouched, Owner());
    } else if (_repeat.Step(seconds)) {
        Send(NotifyTarget, &IRepeatMessage::OnRepeated, Owner(), _repeat.Count());
    }
}

void TouchEx::OnPointerClick(const PointerEvent&) {
    if (!_notified) Send(NotifyTarget, &IClickMessage::OnClicked, Owner());
}
