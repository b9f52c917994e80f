// How many frames there are a second, and as bars how long parts of each frame take.
#pragma once

#include "client/Client.h"

#include <chrono>

namespace engine { class Text; }

class DebugPerfMeter : public Component {
    COMPONENT(DebugPerfMeter, Component)

    Ref<Text> mRateText;

public:
    enum class Rate { x1 = 1, x2 = 2, x4 = 4 };        // how much longer a frame may take, as wide as the screen
    Rate MeterRate = Rate::x1;

    void SetEntry(const std::string& name, Color color);       // a part with its bar, or another colour for it
    void LapStart() { LapTime(""); }
    void LapTime(std::string_view name);               // that part took the time since the last lap

private:
    using Watch = std::chrono::steady_clock;
    struct Entry { std::string name; Ref<Object> obj; Watch::duration length{}; };

    std::vector<Entry> _entries;                       // from left to right
    Watch::time_point _lap = Watch::now();
    int tick = 0;                                      // frames since `elapsed` seconds
    double elapsed = 0, fps = 0;
    double memory = 0;                                 // that the game has in use, in megabytes

    void OnUpdate() override;
    void OnLateUpdate() override;
};

// Measures what screens do in a frame, and what it takes to show it.
class DebugPerfEntry : public Component {
    COMPONENT(DebugPerfEntry, Component)

    Ref<DebugPerfMeter> meter;

    void OnEnabled() override;
    void OnUpdate() override;
    void OnLateUpdate() override;
    Routine measureRendering();
};
