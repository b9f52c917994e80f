#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// A day and a time of day in no time zone, to 100 ns. The default is the earliest one, and often stands for none.
struct DateTime {
    static constexpr std::int64_t SECOND = 10'000'000, DAY = 86'400 * SECOND;

    static const DateTime EPOCH;    // 1970-01-01, from which computers count seconds

    std::int64_t Ticks = 0;    // since 0001-01-01

    constexpr DateTime() = default;
    constexpr explicit DateTime(std::int64_t ticks) : Ticks(ticks) {}
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);

    // Reads "2018-09-03 15:00:00", also with slashes, a T, a fraction of the second, and without the seconds or the time
    // of day. Anything else is an error, or nothing.
    static DateTime Parse(std::string_view text);
    static std::optional<DateTime> TryParse(std::string_view text);
    std::string ToText() const;    // as above, with the fraction if there is one; Format.h has other patterns

    static DateTime FromDayNumber(double days);    // since 1899-12-30, as spreadsheets count

    int Year() const;
    int Month() const;    // from 1
    int Day() const;
    constexpr int WeekDay() const { return int((Ticks / DAY + 1) % 7); }    // from 0 for Sunday
    constexpr DateTime Midnight() const { return DateTime(Ticks - Ticks % DAY); }    // at which the day began
    constexpr int Hour() const { return int(Ticks % DAY / SECOND / 3600); }
    constexpr int Minute() const { return int(Ticks / SECOND / 60 % 60); }
    constexpr int Second() const { return int(Ticks / SECOND % 60); }

    constexpr auto operator<=>(const DateTime&) const = default;
    constexpr DateTime AddSeconds(double seconds) const { return DateTime(Ticks + std::int64_t(seconds * SECOND)); }
    constexpr double SecondsSince(DateTime other) const { return double(Ticks - other.Ticks) / SECOND; }
};

constexpr DateTime DateTime::EPOCH(719'162 * DAY);

}    // namespace engine
