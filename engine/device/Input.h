#pragma once

#include "engine/data/Geometry.h"

#include <string>
#include <vector>

namespace engine {

enum class Key : std::uint8_t { NONE, BACK, ENTER, TAB, BACKSPACE, DELETE, LEFT, RIGHT, UP, DOWN, HOME, END };

// What reached the game from outside: by the window, or by whoever plays in the player's place.
struct InputEvent {
    enum class Kind : std::uint8_t {
        POINTER_DOWN, POINTER_MOVE, POINTER_UP,            // pointer, position
        POINTER_LOST,                                      // pointer: it has gone, and nobody tells where
        SCROLL,                                            // position, movement: turns of the wheel, up is positive
        KEY_DOWN, KEY_UP,                                  // key; down again while it is held
        TEXT,                                              // text typed
        COMPOSING,                                         // text that an input method is still making out of what is typed
        RESIZED, PAUSED, RESUMED, FOCUS_LOST, FOCUS_GAINED, QUIT,
    };

    Kind kind;
    int pointer = 0;               // 0 is the first finger or the left mouse button
    Vec2 position;                 // in pixels of the screen, from its lower left corner
    Vec2 movement;
    Key key = Key::NONE;
    std::string text;
};

// The events of this frame. What is added during a frame belongs to the next one.
class Input {
public:
    static void Add(InputEvent event);
    static const std::vector<InputEvent>& Events();
    static void TakeFrame();       // at the start of a frame: what was added since becomes this frame's

    // Of any pointer, as a thumb may rest on the screen, and of keys, in this frame.
    static Vec2 Position();        // of the one that went down last
    static bool IsDown();
    static bool WentDown();
    static bool WentUp();
    static bool WentDown(Key key);
    static bool WentUp(Key key);

    static int Fingers();          // how many pointers are down
};

}    // namespace engine
