// What day and time it is; it stands still within a frame. Off screen the clock follows the frames, so that a run repeats
// exactly.
#pragma once

#include "engine/text/DateTime.h"

namespace engine {

class Clock {
public:
    static void Drive(DateTime start);         // from now on the frames move it, beginning at this time (UTC)
    static void Set(DateTime now);             // the machine moves it, but from this time on (UTC)
    static void Release();                     // back to the time of the machine
    static bool IsDriven();

    static DateTime UtcNow();
    static DateTime LocalNow() { return UtcNow().AddSeconds(UtcOffset()); }
    static double UtcOffset(DateTime time = UtcNow());       // of local time at that moment (UTC), in seconds; Japan's while the clock is driven
};

}    // namespace engine
