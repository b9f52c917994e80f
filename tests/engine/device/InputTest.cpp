/*
 * Feeds input to a test world and checks what the game sees of it in each frame. Events come
 * either straight through Input::Add or, for tests of the window, through SDL's own queue; both
 * wait until Frames runs. From then on Events, WentDown and WentUp speak of that one frame, while
 * IsDown and Fingers carry over to the next. Several tests take away the event that would end a
 * press and check that nothing stays down.
 */
#include "engine/device/Clipboard.h"
#include "engine/device/Input.h"
#include "engine/device/Window.h"
#include "tests/engine/InWorld.h"

#include <SDL.h>

namespace {

using enum InputEvent::Kind;

TEST_F(InWorld, InputBelongsToOneFrame) {
    Input::Add({.kind = POINTER_DOWN, .position = {10, 20}});
    Input::Add({.kind = POINTER_DOWN, .pointer = 1, .position = {50, 50}});
    Input::Add({.kind = KEY_UP, .key = Key::BACK});
    // What was added is not seen before the next frame begins.
    EXPECT_FALSE(Input::WentDown());
    Frames(1);
    EXPECT_EQ(Input::Events().size(), 3u);
    EXPECT_TRUE(Input::WentDown() && Input::IsDown() && Input::WentUp(Key::BACK));
    EXPECT_EQ(Input::Fingers(), 2);
    Frames(1);
    EXPECT_TRUE(Input::IsDown());
    // The fingers still rest on the screen, but their going down belonged to the frame before.
    EXPECT_FALSE(Input::WentDown() || Input::WentUp(Key::BACK));
    Input::Add({.kind = POINTER_UP, .pointer = 1});
    Input::Add({.kind = POINTER_UP, .position = {30, 20}});
    Frames(1);
    EXPECT_TRUE(Input::WentUp() && !Input::IsDown());
}

TEST_F(InWorld, AThumbThatRestsOnTheScreenHidesNoTap) {
    Input::Add({.kind = POINTER_DOWN, .position = {10, 20}});
    Frames(1);
    Input::Add({.kind = POINTER_DOWN, .pointer = 1, .position = {50, 50}});
    Frames(1);
    // A second finger counts as going down although the first already is.
    EXPECT_TRUE(Input::WentDown());
    Input::Add({.kind = POINTER_MOVE, .position = {11, 20}});
    Input::Add({.kind = POINTER_UP, .pointer = 1, .position = {52, 50}});
    Frames(1);
    EXPECT_TRUE(Input::WentUp() && Input::IsDown());
    // The position is that of the finger that was lifted, not of the thumb that moved in the same
    // frame.
    EXPECT_EQ(Input::Position(), Vec2(52, 50));
    Input::Add({.kind = POINTER_UP, .position = {11, 20}});
    Frames(1);
    EXPECT_FALSE(Input::IsDown());
}

TEST_F(InWorld, FingersThatTheDesktopTakesForAGestureOfItsOwnAreGone) {
    const Window window({.offScreen = true});
    Window::MakeReady();
    for (SDL_FingerID finger : {0, 1, 2}) {
        // SDL copies a pushed event, so a local one will do.
        SDL_Event event{.tfinger = {.type = SDL_FINGERDOWN, .fingerId = finger}};
        SDL_PushEvent(&event);
    }
    Frames(1);
    EXPECT_EQ(Input::Fingers(), 3);
    // No finger is reported as lifted; the loss of focus alone has to end all three.
    SDL_Event event{.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_FOCUS_LOST}};
    SDL_PushEvent(&event);
    Frames(1);
    EXPECT_EQ(Input::Fingers(), 0);
}

TEST_F(InWorld, AMouseIsMoreFingersWhileShiftOrCtrlIsHeld) {
    const Window window({.offScreen = true});
    Window::MakeReady();
    // Sends one button event, runs the frame that takes it and returns how many fingers are down
    // then.
    const auto click = [&](Uint32 type) {
        SDL_Event event{.button = {.type = type, .button = SDL_BUTTON_LEFT}};
        SDL_PushEvent(&event);
        Frames(1);
        return Input::Fingers();
    };
    EXPECT_EQ(click(SDL_MOUSEBUTTONDOWN), 1);
    EXPECT_EQ(click(SDL_MOUSEBUTTONUP), 0);
    SDL_SetModState(KMOD_LSHIFT);
    EXPECT_EQ(click(SDL_MOUSEBUTTONDOWN), 3);
    // Shift is let go before the button, yet all three fingers have to go up with it. The state is
    // SDL's own and would outlast the test, so it must be cleared in any case.
    SDL_SetModState(KMOD_NONE);
    EXPECT_EQ(click(SDL_MOUSEBUTTONUP), 0);
    SDL_SetModState(KMOD_LCTRL);
    EXPECT_EQ(click(SDL_MOUSEBUTTONDOWN), 2);
    // The second finger mirrors the first through the middle of the window, so the two positions
    // add up to its size.
    EXPECT_EQ(Input::Events().at(0).position + Input::Events().at(1).position, Window::Size());    // they are opposite
    SDL_SetModState(KMOD_NONE);
    EXPECT_EQ(click(SDL_MOUSEBUTTONUP), 0);
}

TEST_F(InWorld, AMouseButtonLetGoBehindAMinimisedWindowIsUp) {
    const Window window({.offScreen = true});
    Window::MakeReady();
    // Returns how many times a pointer went down in the frame that took the event.
    const auto take = [this](SDL_Event event) {
        SDL_PushEvent(&event);
        Frames(1);
        return std::ranges::count(Input::Events(), POINTER_DOWN, &InputEvent::kind);
    };
    const SDL_Event up{.button = {.type = SDL_MOUSEBUTTONUP, .button = SDL_BUTTON_LEFT}};
    take({.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT}});
    // The release was never told. Coming back from being minimised has to lift the button.
    take({.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_RESTORED}});
    EXPECT_FALSE(Input::IsDown());
    // An end without a beginning is made a whole click: down and up fall in the same frame, so
    // nothing is down after it.
    EXPECT_EQ(take(up), 1) << "the next click, of which only the end is told";
    EXPECT_FALSE(Input::IsDown());
}

TEST_F(InWorld, TextIsTypedComposedAndPasted) {
    const Window window({.offScreen = true});
    Window::MakeReady();
    SDL_StartTextInput();
    Clipboard::Set("100-000-001");
    SDL_Event composed{.editExt = {.type = SDL_TEXTEDITING_EXT, .text = SDL_strdup("とてもながいよみ")}};    // is freed by who takes it
    SDL_Event paste{.key = {.type = SDL_KEYDOWN, .keysym = {.sym = SDLK_v, .mod = KMOD_LCTRL}}};
    for (SDL_Event* event : {&composed, &paste}) SDL_PushEvent(event);
    Frames(1);
    // Ctrl+V arrives as a key and comes out as text from the clipboard. Other kinds of event are
    // passed over here.
    for (auto& event : Input::Events())
        if (event.kind == COMPOSING || event.kind == TEXT) told += (event.kind == TEXT ? "text " : "composing ") + event.text + " ";
    EXPECT_EQ(told, "composing とてもながいよみ text 100-000-001 ");
}

TEST_F(InWorld, ThereIsNoWindowWithoutADisplay) {
    // This holds for the rest of the process, not just for this test.
    for (const char* display : {"DISPLAY", "WAYLAND_DISPLAY"}) unsetenv(display);
    EXPECT_THROW(Window({.offScreen = false}), std::runtime_error);
    const Window next({.offScreen = true});                // the tests after this one are off screen again
}

}    // namespace
