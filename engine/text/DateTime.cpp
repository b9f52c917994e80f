#include "engine/text/DateTime.h"

#include <charconv>
#include <chrono>
#include <cstdio>
#include <stdexcept>

namespace engine {

namespace {

std::chrono::year_month_day dateOf(DateTime time) {
    using namespace std::chrono;
    return sys_days(year(1) / 1 / 1) + days(time.Ticks / DateTime::DAY);
}

}    // namespace

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second) {
    using namespace std::chrono;
    const auto date = std::chrono::year(year) / month / day;
    const bool fits = year >= 1 && year <= 9999 && hour >= 0 && hour < 24 && minute >= 0 && minute < 60 && second >= 0 &&
                      second < 60;
    if (!date.ok() || !fits) throw std::invalid_argument("no such date and time");
    const auto days = (sys_days(date) - sys_days(std::chrono::year(1) / 1 / 1)).count();
    Ticks = days * DAY + (hour * 3600 + minute * 60 + second) * SECOND;
}

DateTime DateTime::Parse(std::string_view text) {
    const char* at = text.data();
    const char* const end = at + text.size();
    const auto fail = [&] { throw std::invalid_argument(std::string(text) + " is no date and time"); };
    const auto take = [&](std::string_view before) {    // a number behind one of these characters
        if (!before.empty() && (at == end || before.find(*at++) == before.npos)) fail();
        unsigned number = 0;
        const auto [next, error] = std::from_chars(at, end, number);
        if (error != std::errc() || number > 9999) fail();
        at = next;
        return int(number);
    };

    const int year = take(""), month = take("-/"), day = take("-/");
    if (at == end) return DateTime(year, month, day);
    const int hour = take(" T"), minute = take(":"), second = take(":");
    DateTime whole(year, month, day, hour, minute, second);
    if (at == end) return whole;
    if (*at++ != '.' || at == end) fail();
    for (std::int64_t unit = SECOND / 10; at != end; ++at, unit /= 10) {
        if (*at < '0' || *at > '9') fail();
        whole.Ticks += (*at - '0') * unit;
    }
    return whole;
}

std::string DateTime::ToText() const {
    const int second = int(Ticks % DAY / SECOND);
    char text[32];
    std::snprintf(text, sizeof text, "%04d-%02d-%02d %02d:%02d:%02d", Year(), Month(), Day(), second / 3600,
                  second / 60 % 60, second % 60);
    return text;
}

int DateTime::Year() const { return int(dateOf(*this).year()); }
int DateTime::Month() const { return int(unsigned(dateOf(*this).month())); }
int DateTime::Day() const { return int(unsigned(dateOf(*this).day())); }

}    // namespace engine
