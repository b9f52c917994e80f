/*
 * Shows how long the parts of a frame take, as coloured bars in a row, with frame rate and memory
 * beside them. DebugPerfEntry adds the bars and marks the laps: a start in OnUpdate, "Update" in
 * OnLateUpdate and "Render" at the end of the frame. Each lap lasts from the mark before it, so
 * their order matters.
 */
#include "client/tools/debug/DebugPerfMeter.h"

#include "engine/device/Device.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

STORED(DebugPerfMeter, mRateText)
STORED(DebugPerfEntry, meter)

void DebugPerfMeter::SetEntry(const std::string& name, Color color) {
    auto entry = std::ranges::find(_entries, name, &Entry::name);
    if (entry == _entries.end()) {
        const auto bar = NewObject("PerfMeter", Owner());
        bar->Place().SetPivot({0, 0.5f});
        bar->Place().SetAnchors({0, 0.1f}, {0, 0.9f});
        bar->Place().SetOffsets({}, {});
        bar->Add<Image>()->SetCatchesTouches(false);
        _entries.push_back({name, bar});
        // Taken anew, since push_back may have moved the entries.
        entry = _entries.end() - 1;
    }
    entry->obj->Get<Image>()->SetColor(color);
}

void DebugPerfMeter::LapTime(std::string_view name) {
    // The mark moves on even for an unknown name, so the next lap doesn't swallow this one.
    const auto now = Watch::now(), before = std::exchange(_lap, now);
    const auto entry = std::ranges::find(_entries, name, &Entry::name);
    if (entry != _entries.end()) entry->length = now - before;
}

void DebugPerfMeter::OnUpdate() {
    ++tick;
    elapsed += World::RealDelta();
    if (elapsed < 1) return;
    // An average over at least one real second: 66 ticks in 1.1 s give 60.
    fps = tick / elapsed;
    memory = Device::Memory().game;
    tick = 0, elapsed = 0;
}

void DebugPerfMeter::OnLateUpdate() {
    constexpr int MERGIN = 10, SCREEN_WIDTH = 720;
    constexpr std::chrono::duration<double> FRAME(1 / 60.0);
    // Pixels for one sixtieth of a second. At a MeterRate of 2 that is 700 / 2 = 350, so a lap of
    // half a frame is 175 wide.
    const int scale = (SCREEN_WIDTH - 2 * MERGIN) / int(MeterRate);
    float x = MERGIN;
    for (auto& entry : _entries) {
        const auto width = float(scale * (entry.length / FRAME));
        entry.obj->Place().SetOffsets({x, 0}, {x + width, 0});
        x += width;
    }
    mRateText->SetText(Format("FPS:{0:f1}     x{1}     {2:f0} MB", fps, int(MeterRate), memory));
}

void DebugPerfEntry::OnEnabled() {
    if (!meter) return;
    meter->SetEntry("Update", {1, 0, 0});
    meter->SetEntry("Render", {0, 0, 1});
    Start(measureRendering());
}

void DebugPerfEntry::OnUpdate() { if (meter) meter->LapStart(); }
void DebugPerfEntry::OnLateUpdate() { if (meter) meter->LapTime("Update"); }

Routine DebugPerfEntry::measureRendering() {
    while (meter) {
        co_await EndOfFrame;
        meter->LapTime("Render");
    }
}
