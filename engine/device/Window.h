#pragma once

#include "engine/data/Geometry.h"

#include <cstdint>
#include <span>
#include <string>

namespace engine {

// Where the game is shown and touched. Off screen it's the same without a display: drawn in memory, touched by nobody,
// and made only when a picture is asked for. There is one at a time, and off screen there need be none.
class Window {
public:
    struct Options {
        std::string title;
        int width = 720, height = 1280;
        bool offScreen = true;
    };

    explicit Window(const Options& options);
    ~Window();
    Window(const Window&) = delete;

    static bool IsOffScreen();
    static Vec2 Size();                        // in pixels
    static bool Supports(const char* extension);    // of its graphics, by the name that GL has for it
    static void TakeEvents();                  // from the display into Input
    static void Show();                        // what was drawn last; waits until the display takes it
    static double ShortestFrame();             // in seconds: not all displays hold frames back
    static bool IsSeen();                      // not while it's minimised or on another desktop
    static bool TakeDamage();                  // the display has lost what was shown, since the last call
    static void WaitForEvents(double seconds); // so long, or until there are some
    static void SetIcon(int width, std::span<const std::uint8_t> pixels);    // bytes r, g, b, a of each; rows from the bottom up
    static void ShowKeyboard(bool on, Box field = {});    // input methods offer their words beside the field, which is in pixels

    // For the drawing code.
    static void MakeReady();
    static std::uint32_t Context();            // another number: what was in graphics memory is lost; 0: nothing is there
};

}    // namespace engine
