/*
 * Turns the events of one finger into lists of acts through a small state machine. Press leads
 * from FREE to PRESSED; from there either Wait leads to RESTING, or Move leads through begin to
 * LIFTED or SCROLLING. Release brings it back to FREE from each of these. Other pointers get an
 * empty answer, and so do moves while RESTING.
 */
#include "client/formation/DeckTouch.h"

#include <cmath>
#include <numbers>
#include <utility>

using engine::Vec2;

namespace {

constexpr float OUT_OF_LIST = 150;                     // pixels from the press: the finger has left the reserves behind

// Reserves are lifted upwards; along the list they scroll.
bool isUpwards(Vec2 way) {
    // With y counted upwards, a way of (10, 30) gives about 72 degrees and lifts the card, while
    // (30, 10) gives about 18 and scrolls.
    const float degrees = std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>;
    return degrees >= 30 && degrees <= 150;
}

}    // namespace

DeckTouch::Acts DeckTouch::Press(int pointer, Vec2 at, On what, bool hasCard) {
    if (!IsFree()) return {};
    _state = State::PRESSED;
    _pointer = pointer;
    _from = at;
    _on = what;
    _hasCard = hasCard;
    _isClear = false;
    _pressed = 0;
    if (!hasCard || what == On::DECK) return {};
    return isHeld() ? Acts{Act::SELECT, Act::LIFT, Act::CARRY} : Acts{Act::SELECT};
}

DeckTouch::Acts DeckTouch::Wait(double seconds) {
    const double needed = _on == On::PITCH ? 0.7 : 0.5;
    if (_state != State::PRESSED || !_hasCard || (_pressed += seconds) < needed) return {};
    _state = State::RESTING;
    return isHeld() ? Acts{Act::SHOW_DETAILS, Act::PUT_BACK} : Acts{Act::SHOW_DETAILS};
}

DeckTouch::Acts DeckTouch::Move(int pointer, Vec2 to) {
    if (pointer != _pointer) return {};
    const Vec2 way = to - _from;
    const float trembling = _on == On::PITCH ? 20 : 30;
    if (_state == State::PRESSED && way.Length() >= trembling) return begin(way);
    if (_state == State::SCROLLING) return {Act::SCROLL};
    if (_state != State::LIFTED) return {};
    if (!_isClear && way.Length() > OUT_OF_LIST) {
        _isClear = true;
        return {Act::CLEAR_VIEW, Act::CARRY};
    }
    return {Act::CARRY};
}

DeckTouch::Acts DeckTouch::begin(Vec2 way) {
    if (_on == On::DECK || (_on == On::RESERVE && (!_hasCard || !isUpwards(way)))) {
        _state = State::SCROLLING;
        return {Act::SCROLL};
    }
    if (!_hasCard) return {};
    _state = State::LIFTED;
    // Press has already lifted a card on the pitch, so only the view is left to clear. A reserve
    // is lifted here, and Move clears the view later, beyond OUT_OF_LIST.
    _isClear = _on == On::PITCH;
    return {_isClear ? Act::CLEAR_VIEW : Act::LIFT, Act::CARRY};
}

DeckTouch::Acts DeckTouch::Release(int pointer) {
    if (pointer != _pointer) return {};
    const State state = std::exchange(_state, State::FREE);
    if (state == State::SCROLLING) return {Act::STOP_SCROLL};
    if (state != State::LIFTED) return state == State::PRESSED && isHeld() ? Acts{Act::PUT_BACK} : Acts{};
    return _isClear ? Acts{Act::DROP, Act::PUT_BACK} : Acts{Act::PUT_BACK};
}

DeckTouch::Acts DeckTouch::Abort() {
    // Otherwise Release would answer for a lifted card with DROP; now it gives PUT_BACK alone.
    _isClear = false;
    return Release(_pointer);
}
