/*
 * Checks how numbers, enums, texts and dates fill placeholders, and how numbers are read back. A
 * placeholder is an index, an optional width and an optional pattern after the first colon.
 * Formatting never fails here: what cannot be understood stays in the text, whereas reading a
 * number refuses whatever is not wholly one.
 */
#include "engine/text/Format.h"
#include "engine/text/Number.h"

#include "engine/data/Enum.h"

namespace engine {

// RIGHT has the value 1, so it is written by name without a pattern and as 01 with d2.
ENUM(Foot, NONE, RIGHT)

TEST(Format, WritesNumbersByPattern) {
    // Rounding goes by the decimal text and takes halves away from zero: 1.005 becomes 1.01
    // although its binary value lies slightly below. The section is chosen after rounding, so 0.4
    // counts as zero, and without a third section zero uses the first. Widths count characters,
    // not bytes, and a percent sign doesn't multiply the value.
    const struct { const char* pattern; FormatValue value; const char* text; } CASES[] = {
        {"{0}", 5, "5"}, {"{0}", -7.5f, "-7.5"}, {"{0}", 0.3f, "0.3"}, {"{0}", 1.f / 3, "0.3333333"},
        {"{0}", 0.1 + 0.2, "0.3"}, {"{0}", 1e10f, "1E+10"}, {"{0}", std::uint64_t(-1), "18446744073709551615"},
        {"{0}", -0.f, "0"}, {"{0}", true, "True"}, {"{0}", Foot::RIGHT, "RIGHT"}, {"{0:d2}", Foot::RIGHT, "01"},
        {"{0:D2}", 5, "05"}, {"{0:d4}", -5, "-0005"}, {"{0:d}", 12, "12"}, {"{0:000000000}", 7, "000000007"},
        {"{0,3:d}", 7, "  7"}, {"{0,-3}|", 7, "7  |"}, {"{0,3}", "あ", "  あ"},
        {"{0:f2}", 1.005, "1.01"}, {"{0:F1}", 0.25f, "0.3"}, {"{0:F1}", 9.96f, "10.0"}, {"{0:F1}", -0.04f, "0.0"},
        {"{0:f0}", 1234.5, "1235"}, {"{0:f4}", 0.05f, "0.0500"}, {"{0:n0}", 1234567, "1,234,567"}, {"{0:F2}", 7, "7.00"},
        {"{0:#,0}", 1234567, "1,234,567"}, {"{0:#,0}", 0, "0"}, {"{0:#,0}", -999, "-999"}, {"{0:#,0}", 100, "100"},
        {"{0:+0;-0;0}", 7, "+7"}, {"{0:+0;-0;0}", -7, "-7"}, {"{0:+0;-0;0}", 0, "0"}, {"{0:+0;-0;0}", 0.4f, "0"},
        {"{0:+00;-00}", 3, "+03"}, {"{0:+00;-00}", 0, "+00"}, {"{0:+#;-#;0}", 120, "+120"}, {"{0:+#;-#}", -1, "-1"},
        {"{0:0.0}", 1.25f, "1.3"}, {"{0:0.##}", 1.5f, "1.5"}, {"{0:0.##}", 2, "2"}, {"{0:00.0'0'%}", 7, "07.00%"},
    };
    for (auto& [pattern, value, text] : CASES) EXPECT_EQ(FormatAll(pattern, &value, 1), text) << pattern;
}

// Texts of tables are written by people.
TEST(Format, NoPatternIsAnError) {
    // There is no third value, so {2} leaves nothing behind.
    EXPECT_EQ(Format("{1}{0}{2}.", "b", "a"), "ab.");
    EXPECT_EQ(Format("{{0}} }} { } {x} {-1} {0", 1), "{0} } { } {x} {-1} {0");
    // A width that is no number or too large, or an index that overflows, leaves the placeholder
    // as it was written.
    EXPECT_EQ(Format("{0,x}{0,99999}{99999999999999999999}", 1), "{0,x}{0,99999}{99999999999999999999}");
    EXPECT_EQ(Format("{0:?}{0:Z9}{0:;;}{0:d999}", 1), "?1d999");
    EXPECT_EQ(Format("%s %n", 1), "%s %n");
    EXPECT_EQ(Format("{0:D2}", "text"), "text");
}

TEST(Format, WritesDatesByPattern) {
    const DateTime date(2019, 3, 5, 0, 7, 9), evening(2019, 11, 15, 19, 5, 0);
    // A pattern of one letter stands for a whole layout that depends on the culture, while the
    // same d inside a longer one is the day. With h midnight is 12, and Japanese months under MMM
    // are plain numbers.
    const struct { const char* pattern; DateTime date; Culture culture; const char* text; } CASES[] = {
        {"yyyy/M/d", date, Culture::JAPANESE, "2019/3/5"}, {"d/MMM/yyyy", date, Culture::ENGLISH, "5/Mar/2019"},
        {"d/MMM/yyyy", date, Culture::JAPANESE, "5/3/2019"}, {"yyyy/MM/dd h:mm", date, Culture::JAPANESE, "2019/03/05 12:07"},
        {"yyyy年M月dd日  H時mm分", evening, Culture::JAPANESE, "2019年11月15日  19時05分"},
        {"d", date, Culture::JAPANESE, "2019/03/05"}, {"d", date, Culture::ENGLISH, "3/5/2019"},
        {"t", evening, Culture::JAPANESE, "19:05"}, {"t", evening, Culture::ENGLISH, "7:05 PM"},
        {"g", date, Culture::JAPANESE, "2019/03/05 0:07"}, {"yyyyMMddHHmmssfff", date.AddSeconds(0.25), Culture::INVARIANT, "20190305000709250"},
        {"yy.s", date, Culture::INVARIANT, "19.9"},
    };
    for (auto& [pattern, day, culture, text] : CASES) EXPECT_EQ(FormatDate(day, pattern, culture), text) << pattern;
    // The second colon belongs to the pattern, since the first one ended the index.
    EXPECT_EQ(Format("{0:HH:mm} {0}", evening), "19:05 2019/11/15 19:05:00");
}

TEST(Number, ReadsWholeTextsOnly) {
    EXPECT_EQ(ReadNumber<int>("-12"), -12);
    EXPECT_EQ(ReadNumber<float>("0.8"), 0.8f);
    EXPECT_EQ(ShortestText(0.8f), "0.8");
    // 4294967296 is two to the 32nd and doesn't fit an int, so overflow counts as unreadable.
    for (const char* text : {"", " 1", "1 ", "1,5", "4294967296", "+1", "x"}) EXPECT_FALSE(ReadNumber<int>(text)) << text;
}

}    // namespace engine
