/*
 * Keeps the offset between the device's clock and the server's, and derives the game's present
 * time from it. SyncServerTime works the offset out from the times that a reply left in the work
 * data; EpochTime, EpochDateTime and GetNowJST add it to the device's UTC time. The conversions
 * and boundaries work on the time they are given and don't read the offset.
 */
#include "client/net/HxTime.h"

#include "client/net/commands/Systems.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Systems.h"
#include "engine/device/Clock.h"

namespace Qm {

namespace {

constexpr int DIFFERENCE_UTC_JST = 9;
constexpr std::int64_t HOUR = 3600 * DateTime::SECOND;

DateTime boundaryToday(DateTime time) { return DateTime(time.Ticks / DateTime::DAY * DateTime::DAY + 3 * HOUR); }
DateTime addDays(DateTime time, std::int64_t days) { return DateTime(time.Ticks + days * DateTime::DAY); }

}    // namespace

double HxTime::DeviceEpochTime() { return Clock::UtcNow().SecondsSince(DateTime::EPOCH); }
double HxTime::EpochTime() { return DeviceEpochTime() + double(s_lOffsetMs / 1000); }    // whole seconds only
DateTime HxTime::EpochDateTime() { return DateTime(Clock::UtcNow().Ticks + s_lOffsetMs / 1000 * DateTime::SECOND); }
DateTime HxTime::GetNowJST() { return DateTime(EpochDateTime().Ticks + DIFFERENCE_UTC_JST * HOUR); }

std::int64_t Net::Systems::DeviceMilliseconds() { return std::int64_t(HxTime::DeviceEpochTime() * 1000); }

// The command went out at D and arrived at S, the reply left at R and arrives now, each by the clock of its own side.
void HxTime::SyncServerTime() {
    const auto times = WorkData::Work::Result().Systems().ServerTime();
    if (!times.Exists()) return;
    const std::int64_t D = times.DeviceEpochTime(), S = times.ServerEpochTime(), R = times.ServerResponseEpochTime();
    const std::int64_t now = Net::Systems::DeviceMilliseconds();
    if (std::abs(now - D) >= times.AllowanceDelayMsec()) return;
    // Half of the time spent on the way is added to R to get the server's time now. With D 1000, S
    // 6100, R 6150 and now 1250, the way took 250 - 50 = 200, so the server is at 6250 and the
    // offset is 5000.
    const std::int64_t offset = R + ((S - R) + (now - D)) / 2 - now;
    // Small differences are left alone, so the clock doesn't jump a little with each reply.
    if (std::abs(offset - s_lOffsetMs) > times.AllowanceOffsetMsec()) s_lOffsetMs = offset;
}

DateTime HxTime::TransLocal(DateTime japan) {
    const DateTime time = japan.AddSeconds(-DIFFERENCE_UTC_JST * 3600);
    return time.AddSeconds(Clock::UtcOffset(time));
}

std::string HxTime::GetLocalUtcOffsetSring(DateTime japan) {
    const int minutes = int(Clock::UtcOffset(japan.AddSeconds(-DIFFERENCE_UTC_JST * 3600)) / 60);
    char text[16];
    // The sign comes from the whole number of minutes, because the hours alone would lose it: -30
    // gives "UTC-00:30".
    std::snprintf(text, sizeof text, "UTC%c%02d:%02d", minutes < 0 ? '-' : '+', std::abs(minutes) / 60 % 100,
                  std::abs(minutes) % 60);
    return text;
}

DateTime HxTime::GetBoundaryNextDay(DateTime time) {
    const DateTime today = boundaryToday(time);
    return time < today ? today : addDays(today, 1);
}

DateTime HxTime::GetBoundaryNextWeek(DateTime time) {
    const DateTime today = boundaryToday(time);
    const std::int64_t sinceMonday = time.Ticks / DateTime::DAY % 7;    // the first day of all was a Monday
    // A Wednesday has 2 here and gets 5 days added. A Monday at 02:00 gets 03:00 of the same day,
    // one at 04:00 the Monday after.
    return sinceMonday == 0 && time < today ? today : addDays(today, 7 - sinceMonday);
}

DateTime HxTime::GetBoundaryNextMonth(DateTime time) {
    const DateTime first(time.Year(), time.Month(), 1, 3);
    if (time < first) return first;
    return time.Month() == 12 ? DateTime(time.Year() + 1, 1, 1, 3) : DateTime(time.Year(), time.Month() + 1, 1, 3);
}

}    // namespace Qm
