#pragma once

#include <string>

namespace engine {

// What the game may ask about itself and the device that it runs on.
struct Device {
    static constexpr char APP_VERSION[] = "1.0.0", ENGINE_VERSION[] = "1.0.0";

    static std::string System();    // "Linux 6.1.0"
    static std::string Model();     // "x86_64"
};

}    // namespace engine
