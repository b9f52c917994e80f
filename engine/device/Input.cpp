/*
 * Collects input events and answers what happened in the current frame. Add puts events on a
 * waiting list; TakeFrame makes that list the current one and works out from it which pointers are
 * down and where the newest is. At the INPUT stage the window's events are fetched first, so that
 * they still count for this frame, and then pauses and focus changes are passed on to World.
 */
#include "engine/device/Input.h"

#include "engine/device/Window.h"

#include <set>

namespace engine {

namespace {

using Kind = InputEvent::Kind;

std::vector<InputEvent> added, current;
Vec2 position;
int newest = 0;
std::set<int> fingers;

template <class Is>
bool happened(Is is) { return std::ranges::any_of(current, is); }

bool happened(Kind kind, Key key) {
    return happened([=](const InputEvent& event) { return event.kind == kind && event.key == key; });
}

bool happened(Kind kind) {
    return happened([=](const InputEvent& event) { return event.kind == kind; });
}

[[maybe_unused]] const bool taken = World::At(Stage::INPUT, [] {
    Window::TakeEvents();
    Input::TakeFrame();
    for (const InputEvent& event : Input::Events()) {
        if (event.kind == Kind::PAUSED || event.kind == Kind::RESUMED) World::Pause(event.kind == Kind::PAUSED);
        if (event.kind == Kind::FOCUS_LOST || event.kind == Kind::FOCUS_GAINED)
            World::Focus(event.kind == Kind::FOCUS_GAINED);
    }
});

}    // namespace

void Input::Add(InputEvent event) { added.push_back(std::move(event)); }
const std::vector<InputEvent>& Input::Events() { return current; }

void Input::TakeFrame() {
    // Leaves the waiting list empty, so an event added while this frame is handled waits for the
    // next one.
    current = std::exchange(added, {});
    for (const InputEvent& event : current) {
        // A lost pointer has no position, so it's only forgotten; the next line skips the rest for
        // it.
        if (event.kind == Kind::POINTER_LOST) fingers.erase(event.pointer);
        // Relies on the order of Kind: POINTER_DOWN, POINTER_MOVE and POINTER_UP come first.
        if (event.kind > Kind::POINTER_UP) continue;
        // With nothing pressed, a mouse that merely moves counts as the newest. While pointers are
        // down only another press changes it.
        if (event.kind == Kind::POINTER_DOWN || fingers.empty()) newest = event.pointer;
        if (event.pointer == newest) position = event.position;
        if (event.kind == Kind::POINTER_DOWN) fingers.insert(event.pointer);
        if (event.kind == Kind::POINTER_UP) fingers.erase(event.pointer);
    }
}

Vec2 Input::Position() { return position; }
// As at the end of the frame's events: a tap that begins and ends within one frame gives WentDown
// and WentUp, but not IsDown.
bool Input::IsDown() { return !fingers.empty(); }
int Input::Fingers() { return int(fingers.size()); }
bool Input::WentDown() { return happened(Kind::POINTER_DOWN); }
bool Input::WentUp() { return happened(Kind::POINTER_UP); }
bool Input::WentDown(Key key) { return happened(Kind::KEY_DOWN, key); }
bool Input::WentUp(Key key) { return happened(Kind::KEY_UP, key); }

}    // namespace engine
