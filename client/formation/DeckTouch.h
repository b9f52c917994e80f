// What a finger means on the formation screen: it chooses a card, rests on it to see more, lifts it onto another place, or
// turns the pages below. One finger counts, until it has let go; the screen does what the answers say, in their order.
#pragma once

#include "engine/data/Geometry.h"

#include <vector>

class DeckTouch {
public:
    // A deck that is only looked at, a place of the one that is edited, or the list of reserves.
    enum class On { DECK, PITCH, RESERVE };

    enum class Act {
        SELECT, SHOW_DETAILS,
        LIFT, CARRY, CLEAR_VIEW,                       // the last one: the reserves make way, and the card may be dropped
        DROP, PUT_BACK,                                // a drop is followed by the other
        SCROLL, STOP_SCROLL
    };
    using Acts = std::vector<Act>;

    Acts Press(int pointer, engine::Vec2 at, On what, bool hasCard);
    Acts Move(int pointer, engine::Vec2 to);
    Acts Release(int pointer);
    Acts Wait(double seconds);
    Acts Abort();                                      // the game was in the background: no drag outlives that

    bool IsFree() const { return _state == State::FREE; }
    bool IsLifted() const { return _state == State::LIFTED; }

private:
    enum class State { FREE, PRESSED, RESTING, LIFTED, SCROLLING };

    State _state = State::FREE;
    On _on{};
    int _pointer = 0;
    engine::Vec2 _from;
    double _pressed = 0;                               // since when, in seconds
    bool _hasCard = false, _isClear = false;

    bool isHeld() const { return _on == On::PITCH && _hasCard; }    // such a card is lifted as soon as a finger is on it
    Acts begin(engine::Vec2 way);
};
