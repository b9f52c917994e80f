#pragma once

#include <cstdint>
#include <string>

// What the game may ask about itself and the device that it runs on.
namespace engine::Device {

inline constexpr char APP_VERSION[] = "1.0.0", ENGINE_VERSION[] = "1.0.0";
inline bool IsDevelopmentBuild = false;            // has what only developers may do

std::string System();                              // "Linux 6.1.0"
std::string Model();                               // "x86_64"
std::string Locale();                              // of the device's own texts, as "ja_JP"; empty if it has none
void Quit();                                       // ends the game as the window's close button does
inline void ShowSystemBars(std::uint32_t /*windowFlags*/, std::uint32_t /*visibility*/) {}    // a desktop has none around a window

// In megabytes.
struct MemoryUse {
    std::uint32_t total = 0, free = 0;             // of the device
    std::uint32_t graphics = 0;                    // what its graphics have besides; 0 if they share the device's, or don't tell
    double game = 0, shared = 0;                   // what the game has in use, and how much of that others use too
    double reserved = 0;                           // with what it may use at any time
};
MemoryUse Memory();

struct HeapUse { double used = 0, total = 0; };    // by all that the game has made, and with what is kept for more
HeapUse Heap();

// A device without a battery is always full.
struct BatteryState {
    int percent = 100;
    bool isCharging = false;
};
BatteryState Battery();

}    // namespace engine::Device
