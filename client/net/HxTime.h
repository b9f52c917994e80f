#pragma once

#include "client/Client.h"
#include "engine/text/DateTime.h"

namespace Qm {

// The server's clock, which decides over periods, days and resets: the device's clock, corrected by what the server said.
// Times are those of Japan unless a name says otherwise.
class HxTime {
public:
    static DateTime GetNowJST();
    static DateTime EpochDateTime();                    // the same moment in UTC
    static double EpochTime();                          // and in seconds since 1970
    static double DeviceEpochTime();                    // of the device alone
    static std::int64_t GetServerOffsetMs() { return s_lOffsetMs; }
    static void SetServerOffsetMs(std::int64_t offset) { s_lOffsetMs = offset; }

    // Takes over the server's clock if the last reply told it and travelled quickly enough.
    static void SyncServerTime();

    // The same moment on the device's clock, and how far that is from UTC then: "UTC+09:00". Summer time may begin until then.
    static DateTime TransLocal(DateTime japan);
    static std::string GetLocalUtcOffsetSring(DateTime japan);

    // Days begin at 03:00, weeks on Monday and months on the 1st. These give the first such moment after the given one.
    static DateTime GetBoundaryNextDay(DateTime time);
    static DateTime GetBoundaryNextWeek(DateTime time);
    static DateTime GetBoundaryNextMonth(DateTime time);
    static bool HasDayChanged(DateTime since, DateTime now) { return GetBoundaryNextDay(now) != GetBoundaryNextDay(since); }    // also back

    // The end of a period as players read it: what ends at 04:00 goes on until 03:59.
    static DateTime CorrectDateEnd(DateTime end) { return end.AddSeconds(-60); }

private:
    static inline std::int64_t s_lOffsetMs = 0;         // server minus device
};

}    // namespace Qm
