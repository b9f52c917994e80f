/*
 * Answers what a client asks about the server itself: its system data, its clock, and whether the
 * device should draw in high quality. The first two are open to callers of any kind.
 */
#include "standin/server/GameServer.h"

namespace standin {

namespace {

void getBundleBuildNo(Call& call) { call.Work["Systems"] = call.Server.Systems(call.Now); }

// The client takes over this clock if the reply was quick enough to trust it.
void syncTime(Call& call) {
    // Milliseconds since the Unix epoch. The server's clock runs nine hours ahead of UTC, so the
    // epoch is 9 o'clock on it.
    const std::int64_t now = (call.Now.Ticks - engine::DateTime(1970, 1, 1, 9).Ticks) / (engine::DateTime::SECOND / 1000);
    call.Result["Systems.ServerTime"] = Data::Table{
        {"DeviceEpochTime", call.Params["DeviceEpochTime"].Number()}, {"ServerEpochTime", now},
        {"ServerResponseEpochTime", now}, {"AllowanceDelayMsec", 5000}, {"AllowanceOffsetMsec", 500}};
}

void detectDrawPerformance(Call& call) {
    constexpr int MEGABYTES = 1500;
    call.Result["Systems.DrawPerformance.IsHighQuality"] = call.Params["MemorySize"].Number() >= MEGABYTES;
}

}    // namespace

const Commands SYSTEMS{
    {"systems.GetBundleBuildNo", getBundleBuildNo, Caller::ANYBODY},
    {"systems.SyncTime", syncTime, Caller::ANYBODY},
    {"systems.DetectDrawPerformance", detectDrawPerformance},
};

}    // namespace standin
