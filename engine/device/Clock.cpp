/*
 * Tells the time either from a fixed start plus the world's time since then, or from the machine
 * plus an offset. Setting or releasing the clock ends the driven state.
 */
#include "engine/device/Clock.h"

#include <ctime>

namespace engine {

namespace {

struct Driven {
    DateTime start;
    double since;
};
std::optional<Driven> driven;
std::int64_t ahead = 0;                        // of the machine, in ticks

DateTime ofTheMachine() {
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    // A tick is 100 nanoseconds.
    return DateTime(DateTime::EPOCH.Ticks + std::chrono::duration_cast<std::chrono::nanoseconds>(now).count() / 100);
}

}    // namespace

void Clock::Drive(DateTime start) { driven = {start, World::Top() ? World::RealTime() : 0}; }
void Clock::Set(DateTime now) { driven.reset(), ahead = now.Ticks - ofTheMachine().Ticks; }
void Clock::Release() { driven.reset(), ahead = 0; }
bool Clock::IsDriven() { return driven.has_value(); }

DateTime Clock::UtcNow() {
    if (driven) return driven->start.AddSeconds(World::Top() ? World::RealTime() - driven->since : 0);
    static int frame = -1;
    static DateTime now;
    // The machine is asked once per frame, or at each call without a world. The offset is added
    // outside this stored time, so Set takes effect within the same frame.
    if (!World::Top() || std::exchange(frame, World::FrameCount()) != World::FrameCount()) now = ofTheMachine();
    return DateTime(now.Ticks + ahead);
}

double Clock::UtcOffset(DateTime time) {
    if (driven) return 9 * 3600;
    const auto seconds = std::time_t(time.SecondsSince(DateTime::EPOCH));
    std::tm local{};
    localtime_r(&seconds, &local);
    return double(local.tm_gmtoff);
}

}    // namespace engine
