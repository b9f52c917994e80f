/*
 * Checks which spellings of a date are read and that everything else throws instead of giving a
 * wrong time.
 */
#include "engine/text/DateTime.h"

namespace engine {

TEST(DateTime, ReadsWhatServersWrite) {
    const DateTime expected(2018, 9, 3, 15, 0, 0);
    // Ticks are steps of 100 nanoseconds since the start of year 1: here 736939 days and 15 hours.
    EXPECT_EQ(expected.Ticks, 636715836000000000);
    for (const char* text : {"2018-09-03 15:00:00", "2018/9/3 15:00:00", "2018-09-03T15:00:00", "2018-09-03 15:00:00.000"})
        EXPECT_EQ(DateTime::Parse(text), expected) << text;
    EXPECT_EQ(DateTime::Parse("0001-01-01"), DateTime());
    EXPECT_EQ(expected.ToText(), "2018-09-03 15:00:00");
    EXPECT_EQ(DateTime::Parse("2018-09-03 15:00:00.25").SecondsSince(expected), 0.25);

    // Hours end at 23, seconds may not be left out once there is a time, and nothing may stand
    // before or after the text.
    for (const char* text : {"", "2018", "2018-02-29 00:00:00", "2018-09-03 24:00:00", "2018-09-03 15:00",
                             "2018-09-03 15:00:00.", "2018-09-03 15:00:00Z", "-2018-09-03", " 2018-09-03"})
        EXPECT_THROW(DateTime::Parse(text), std::invalid_argument) << text;
}

}    // namespace engine
