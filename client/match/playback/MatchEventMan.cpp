/*
 * Keeps the one shared hub with a count of its users, and passes on screen size, clock and
 * playback state only when they differ from the values last told.
 */
#include "client/match/playback/MatchEventMan.h"

#include "engine/render/Screen.h"

namespace match {

namespace {

std::shared_ptr<MatchEventMan> hub;
int users = 0;

}    // namespace

void MatchEventMan::Init() {
    GetInstance();
    ++users;
}

void MatchEventMan::Quit() {
    users = std::max(0, users - 1);
    // Whoever still holds the pointer keeps the old hub alive, but the next GetInstance makes a
    // new one without their listeners.
    if (users == 0) hub = nullptr;
}

std::shared_ptr<MatchEventMan> MatchEventMan::GetInstance() {
    if (!hub) {
        hub = std::make_shared<MatchEventMan>();
        hub->_prevScreenSize = Screen::Size();
    }
    return hub;
}

bool MatchEventMan::IsThere() { return hub != nullptr; }

void MatchEventMan::InvokeScreenSizeChanged() {
    const Vec2 size = Screen::Size();
    if (size == _prevScreenSize) return;
    _prevScreenSize = size;
    OnScreenSizeChanged(size);
}

void MatchEventMan::InvokeTimeChanged(defines::MatchHalf half, int time) {
    if (half != _prevMatchHalf) OnHalfChanged(half);
    // A new half that starts at the same second, say 0 after 0, still tells the time.
    if (time == _prevTime && half == _prevMatchHalf) return;
    _prevTime = time;
    _prevMatchHalf = half;
    OnTimeChanged(half, time);
}

void MatchEventMan::InvokePlaybackStateChanged(bool active) {
    if (active == _playbackState) return;
    _playbackState = active;
    OnPlaybackStateChanged(active);
}

}    // namespace match
