// The server's clock and switches.
#pragma once

#include "client/net/Command.h"

namespace Qm::Net::Systems {

std::int64_t DeviceMilliseconds();    // since 1970, as the device's clock has it now

struct SyncTime : RequestBase {
    static constexpr std::string_view command_name = "systems.SyncTime";
    int64 DeviceEpochTime = DeviceMilliseconds();
    RECORD(DeviceEpochTime)
};

struct GetBundleBuildNo : RequestBase {
    static constexpr std::string_view command_name = "systems.GetBundleBuildNo";
    text Platform = "Android";
    RECORD(Platform)
};

COMMAND(DetectDrawPerformance, "systems.DetectDrawPerformance", (uint32) DisplayHeight, (uint32) DisplayWidth,
        (uint32) StorageSize, (uint32) MemorySize)

}    // namespace Qm::Net::Systems
