#include "engine/device/Device.h"

#include <sys/utsname.h>

namespace engine {

namespace {

utsname machine() {
    utsname names{};
    uname(&names);
    return names;
}

}    // namespace

std::string Device::System() { return std::string(machine().sysname) + " " + machine().release; }
std::string Device::Model() { return machine().machine; }

}    // namespace engine
