#include "engine/device/Device.h"

#include "engine/device/Input.h"

#include <filesystem>
#include <fstream>

#include <sys/utsname.h>
#include <unistd.h>

namespace engine::Device {

namespace {

utsname machine() {
    utsname names{};
    uname(&names);
    return names;
}

}    // namespace

std::string System() { return std::string(machine().sysname) + " " + machine().release; }
std::string Model() { return machine().machine; }
void Quit() { Input::Add({.kind = InputEvent::Kind::QUIT}); }

std::string Locale() {
    const char* language = std::getenv("LANG");
    const std::string locale = language ? language : "";
    return locale == "C" || locale.starts_with("C.") || locale == "POSIX" ? "" : locale.substr(0, locale.find('.'));
}

MemoryUse Memory() {
    MemoryUse use;
    std::ifstream device("/proc/meminfo"), game("/proc/self/statm");
    std::string name, unit;
    for (std::uint64_t kilobytes = 0; device >> name >> kilobytes && std::getline(device, unit);) {
        if (name == "MemTotal:") use.total = std::uint32_t(kilobytes >> 10);
        if (name == "MemAvailable:") use.free = std::uint32_t(kilobytes >> 10);
    }
    std::uint64_t pages = 0;
    for (auto part : {&use.reserved, &use.game, &use.shared})
        if (game >> pages) *part = std::uint32_t(pages * std::uint64_t(sysconf(_SC_PAGESIZE)) >> 20);
    return use;
}

BatteryState Battery() {
    std::error_code none;
    for (auto& supply : std::filesystem::directory_iterator("/sys/class/power_supply", none)) {
        std::string state;
        int percent = 0;
        if (std::ifstream(supply.path() / "capacity") >> percent && std::ifstream(supply.path() / "status") >> state) return {percent, state == "Charging"};
    }
    return {};
}

}    // namespace engine::Device
