/*
 * Describes the machine and the process from uname, the environment, the allocator and the files
 * under /proc and /sys. Each call reads them anew.
 */
#include "engine/device/Device.h"

#include "engine/device/Input.h"

#include <filesystem>
#include <fstream>

#include <malloc.h>
#include <sys/utsname.h>
#include <unistd.h>
#if __has_feature(address_sanitizer)
#include <sanitizer/allocator_interface.h>
#endif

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
    // "de_DE.UTF-8" becomes "de_DE". The C and POSIX locales name no language and give an empty
    // string.
    return locale == "C" || locale.starts_with("C.") || locale == "POSIX" ? "" : locale.substr(0, locale.find('.'));
}

MemoryUse Memory() {
    MemoryUse use;
    std::ifstream device("/proc/meminfo"), game("/proc/self/statm");
    std::string name, unit;
    // The rest of each line, usually the unit, is read away so that the next name comes first.
    // 16384000 kB >> 10 makes 16000 MB.
    for (std::uint64_t kilobytes = 0; device >> name >> kilobytes && std::getline(device, unit);) {
        if (name == "MemTotal:") use.total = std::uint32_t(kilobytes >> 10);
        if (name == "MemAvailable:") use.free = std::uint32_t(kilobytes >> 10);
    }
    std::error_code none;
    for (auto& card : std::filesystem::directory_iterator("/sys/class/drm", none))
        if (std::uint64_t bytes = 0; std::ifstream(card.path() / "device/mem_info_vram_total") >> bytes) use.graphics = std::uint32_t(bytes >> 20);
    std::uint64_t pages = 0;
    // The file begins with the total, resident and shared pages, in the order of this list.
    for (auto part : {&use.reserved, &use.game, &use.shared})
        if (game >> pages) *part = double(pages * std::uint64_t(sysconf(_SC_PAGESIZE))) / (1 << 20);
    return use;
}

HeapUse Heap() {
#if __has_feature(address_sanitizer)
    const std::size_t used = __sanitizer_get_current_allocated_bytes(), total = __sanitizer_get_heap_size();
#else
    const auto info = mallinfo2();
    // Blocks mapped on their own are in neither of the other two numbers, so they are added to
    // both.
    const std::size_t used = info.uordblks + info.hblkhd, total = info.arena + info.hblkhd;
#endif
    return {double(used) / (1 << 20), double(total) / (1 << 20)};
}

BatteryState Battery() {
    std::error_code none;
    for (auto& supply : std::filesystem::directory_iterator("/sys/class/power_supply", none)) {
        std::string state;
        int percent = 0;
        // A mains adapter has no capacity file and is passed over. The first supply with both
        // files counts, and "Full" is not charging.
        if (std::ifstream(supply.path() / "capacity") >> percent && std::ifstream(supply.path() / "status") >> state) return {percent, state == "Charging"};
    }
    return {};
}

}    // namespace engine::Device
