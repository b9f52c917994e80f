#pragma once

#include "engine/data/Geometry.h"

#include <memory>
#include <string>

namespace engine {

// Where the game is shown and touched. Off screen it's the same without a display: drawn in memory, touched by nobody.
// There is one at a time.
class Window {
public:
    struct Options {
        std::string title;
        int width = 720, height = 1280;
        bool offScreen = false;
    };

    explicit Window(const Options& options);
    ~Window();

    bool IsOffScreen() const;
    void TakeEvents();             // from the display into Input
    void Show();                   // the picture drawn last; waits until the display takes it

    static Vec2 Size();            // in pixels; without a window that of the design area
    static void ShowKeyboard(bool on);

private:
    struct State;
    std::unique_ptr<State> _state;
};

}    // namespace engine
