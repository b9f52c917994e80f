#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

// A day and a time of day in no time zone, to 100 ns. The default is the earliest one, and often stands for none.
struct DateTime {
    static constexpr std::int64_t SECOND = 10'000'000, DAY = 86'400 * SECOND;

    std::int64_t Ticks = 0;    // since 0001-01-01

    constexpr DateTime() = default;
    constexpr explicit DateTime(std::int64_t ticks) : Ticks(ticks) {}
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);

    // Reads "2018-09-03 15:00:00", also with slashes, a T, a fraction of the second or without the time of day.
    // Anything else is an error.
    static DateTime Parse(std::string_view text);
    std::string ToText() const;    // "2018-09-03 15:00:00"

    int Year() const;
    int Month() const;             // from 1
    int Day() const;

    constexpr auto operator<=>(const DateTime&) const = default;
    constexpr DateTime AddSeconds(double seconds) const { return DateTime(Ticks + std::int64_t(seconds * SECOND)); }
    constexpr double SecondsSince(DateTime other) const { return double(Ticks - other.Ticks) / SECOND; }
};

}    // namespace engine
