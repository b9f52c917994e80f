/*
 * Checks dates read from text and from day numbers, counted in ticks of 100 nanoseconds from the
 * first day of year 1. Text that doesn't fit as a whole throws.
 */
#include "engine/text/DateTime.h"

namespace engine {

TEST(DateTime, ReadsWhatServersWrite) {
    const DateTime expected(2018, 9, 3, 15, 0, 0);
    EXPECT_EQ(expected.Ticks, 636715836000000000);
    for (const char* text : {"2018-09-03 15:00:00", "2018/9/3 15:00:00", "2018-09-03T15:00:00", "2018-09-03 15:00:00.000", "2018/9/3 15:00"})
        EXPECT_EQ(DateTime::Parse(text), expected) << text;
    EXPECT_EQ(DateTime::Parse("0001-01-01"), DateTime());
    EXPECT_EQ(expected.ToText(), "2018-09-03 15:00:00");
    const DateTime later = DateTime::Parse("2018-09-03 15:00:00.25");
    EXPECT_EQ(later.SecondsSince(expected), 0.25);
    // This holds only if ToText writes the quarter of a second, which it leaves out for whole
    // seconds.
    EXPECT_EQ(DateTime::Parse(later.ToText()), later);
    EXPECT_EQ(expected.WeekDay(), 1);

    // Among these are a day that 2018 lacks, an hour without minutes, a point without digits and a
    // time zone.
    for (const char* text : {"", "2018", "2018-02-29 00:00:00", "2018-09-03 24:00:00", "2018-09-03 15",
                             "2018-09-03 15:00:00.", "2018-09-03 15:00:00Z", "-2018-09-03", " 2018-09-03"})
        EXPECT_THROW(DateTime::Parse(text), std::invalid_argument) << text;
}

// Spreadsheets turn dates into numbers.
TEST(DateTime, ReadsDayNumbers) {
    EXPECT_EQ(DateTime::FromDayNumber(43466.5), DateTime(2019, 1, 1, 12));
    EXPECT_EQ(DateTime::FromDayNumber(0), DateTime(1899, 12, 30));
    // The whole part counts days back and the fraction still runs forwards: -1 is the 29th, and
    // 0.25 of a day makes it 6 o'clock.
    EXPECT_EQ(DateTime::FromDayNumber(-1.25), DateTime(1899, 12, 29, 6));
    for (double days : {1e10, -1e10, std::nan("")}) EXPECT_ANY_THROW(DateTime::FromDayNumber(days)) << days;
}

}    // namespace engine
