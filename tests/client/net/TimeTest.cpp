/*
 * Checks the game's clock: the boundaries of its days, weeks and months, the offset learnt from
 * the server, and the conversion from Japanese to local time. Clock is driven or set to make the
 * results predictable. It is shared by the whole process, as are the offset and the TZ variable,
 * so a test sets what it relies on and releases the clock afterwards.
 */
#include "client/net/commands/Systems.h"
#include "client/net/commands/User.h"
#include "tests/support/WithServer.h"

namespace {

using namespace engine;
using Qm::HxTime;

TEST(HxTime, FindsTheNextBoundary) {
    // A new day, week or month begins at 03:00, and a time exactly on a boundary gives the one
    // after it. At 02:00 on a Monday or on the first of a month the old period still runs, so the
    // answer is the same day. January 31 leads to February 1, so the step mustn't keep the day of
    // the month.
    const struct { DateTime (*next)(DateTime); const char *from, *to; } cases[]{
        {HxTime::GetBoundaryNextDay, "2018-09-03 02:59:00", "2018-09-03 03:00:00"},
        {HxTime::GetBoundaryNextDay, "2018-09-03 03:00:00", "2018-09-04 03:00:00"},
        {HxTime::GetBoundaryNextWeek, "2018-09-03 02:00:00", "2018-09-03 03:00:00"},    // a Monday
        {HxTime::GetBoundaryNextWeek, "2018-09-03 03:00:00", "2018-09-10 03:00:00"},
        {HxTime::GetBoundaryNextWeek, "2018-09-04 10:00:00", "2018-09-10 03:00:00"},
        {HxTime::GetBoundaryNextWeek, "2018-09-09 23:00:00", "2018-09-10 03:00:00"},
        {HxTime::GetBoundaryNextMonth, "2018-03-01 02:00:00", "2018-03-01 03:00:00"},
        {HxTime::GetBoundaryNextMonth, "2018-03-01 03:00:00", "2018-04-01 03:00:00"},
        {HxTime::GetBoundaryNextMonth, "2018-01-31 10:00:00", "2018-02-01 03:00:00"},
        {HxTime::GetBoundaryNextMonth, "2018-12-05 10:00:00", "2019-01-01 03:00:00"}};
    for (auto& each : cases) EXPECT_EQ(each.next(DateTime::Parse(each.from)).ToText(), each.to) << each.from;
}

TEST(HxTime, FollowsTheServerWhenItsWordCameQuickly) {
    // Times are in milliseconds and the device's clock stands at 1300. In the first case the way
    // there gives 1600 - 1000 = 600 and the way back 1700 - 1300 = 400; their mean of 500 is the
    // new offset. The trip has to take less than delay, and the change has to be larger than
    // least, or the old offset stays.
    const struct { std::int64_t sent, arrived, left, delay, least, before, after; } cases[]{
        {1000, 1600, 1700, 500, 10, 0, 500},
        {1000, 1600, 1700, 300, 10, 0, 0},        // it took 300 ms, and that is too long
        {1000, 1600, 1700, 0, 0, 7, 7},
        {1000, 1600, 1700, 500, 500, 0, 0},       // too small a change
        {1003, 900, 1200, 500, 0, 0, -101}};     // -300 + 297 is halved towards zero
    // A driven clock stands still between the cases, so each reply arrives at exactly 1300 ms.
    Clock::Drive(DateTime(1970, 1, 1).AddSeconds(1.3));
    for (auto& each : cases) {
        Qm::WorkData::Work::Import(Data::Table{{"Result", Data::Table{{"Systems", Data::Table{{"ServerTime", Data::Table{
            {"DeviceEpochTime", each.sent}, {"ServerEpochTime", each.arrived}, {"ServerResponseEpochTime", each.left},
            {"AllowanceDelayMsec", each.delay}, {"AllowanceOffsetMsec", each.least}}}}}}}});
        HxTime::SetServerOffsetMs(each.before);
        HxTime::SyncServerTime();
        EXPECT_EQ(HxTime::GetServerOffsetMs(), each.after);
    }
    // The offset of -1500 ms counts as -1 second, so 1.3 becomes 0.3. Japan is nine hours ahead,
    // hence the 9 in the date.
    HxTime::SetServerOffsetMs(-1500);
    EXPECT_EQ(HxTime::GetNowJST().SecondsSince(DateTime(1970, 1, 1, 9)), 0.3) << "only whole seconds count";
    Clock::Release();
}

TEST(HxTime, TellsTimesByTheClockThatThePlayerWillHaveThen) {
    constexpr char BERLIN[] = "CET-1CEST,M3.5.0,M10.5.0/3";
    // Noon in Japan is 03:00 UTC. Berlin gets 05:00 on October 24 but 04:00 on October 26, because
    // summer time ends in between: the date asked for decides, not today's. In these zone texts
    // the sign is turned round, so HST10 lies ten hours behind UTC.
    const struct { const char *zone, *japan, *here, *offset; } cases[]{
        {BERLIN, "2026-10-24 12:00:00", "2026-10-24 05:00:00", "UTC+02:00"},
        {BERLIN, "2026-10-26 12:00:00", "2026-10-26 04:00:00", "UTC+01:00"},
        {"HST10", "2026-10-24 12:00:00", "2026-10-23 17:00:00", "UTC-10:00"},
        {"<+0545>-5:45", "2026-10-24 12:00:00", "2026-10-24 08:45:00", "UTC+05:45"}};
    // Copied into a string, as setenv may invalidate the pointer that getenv returned.
    const std::string before = std::getenv("TZ") ? std::getenv("TZ") : "";
    for (auto& each : cases) {
        setenv("TZ", each.zone, 1);
        // Makes the C library read the changed variable.
        tzset();
        EXPECT_EQ(HxTime::TransLocal(DateTime::Parse(each.japan)).ToText(), each.here);
        EXPECT_EQ(HxTime::GetLocalUtcOffsetSring(DateTime::Parse(each.japan)), each.offset);
    }
    before.empty() ? unsetenv("TZ") : setenv("TZ", before.c_str(), 1);
    tzset();
}

TEST_F(WithServer, TellsItsClockOnceInEachReply) {
    server.SetClock(DateTime(2018, 9, 3, 15, 1));
    EXPECT_FALSE(Send(Qm::Net::Systems::SyncTime{}).HasError);
    const auto offset = HxTime::GetServerOffsetMs();
    EXPECT_NEAR(double(offset), 60000, 1000);
    // Four seconds at 64 frames each. The next reply brings no time, but the one from before is
    // still in the Work tree; measured against the present clock it would shift the offset by
    // seconds.
    Frames(4 * 64);
    server.Intercept([](auto&) { return standin::HttpReply{.body = R"({"resultCode": 200, "result": {}})"}; });
    EXPECT_FALSE(Send(Qm::Net::User::GetMyInfo{}).HasError);
    EXPECT_EQ(HxTime::GetServerOffsetMs(), offset) << "what it said four seconds ago is old by now";
}

TEST(HxTime, IsThatOfTheMachineOrOfTheDateThatIsSet) {
    HxTime::SetServerOffsetMs(0);
    // Unlike a driven clock, this one runs on from the given date. 03:00 is 12:00 in Japan, and
    // the range leaves time for a slow machine.
    Clock::Set(DateTime(2090, 5, 1, 3));
    const double passed = HxTime::GetNowJST().SecondsSince(DateTime(2090, 5, 1, 12));
    EXPECT_TRUE(passed > -2 && passed < 60) << passed;
    EXPECT_FALSE(Clock::IsDriven()) << "windows don't wait for anybody";
    Clock::Release();
    EXPECT_NE(HxTime::GetNowJST().Year(), 2090);
}

}    // namespace
