/*
 * Turns calendar dates, texts and spreadsheet day numbers into ticks of 100 ns since 0001-01-01,
 * and ticks back into dates. TryParse takes a text apart with Reader and has make() check the
 * pieces. The calendar itself is left to std::chrono, with FIRST_DAY linking its days to the
 * ticks. Where TryParse returns nothing, Parse and the constructor throw.
 */
#include "engine/text/DateTime.h"

#include "engine/text/Format.h"

#include <charconv>
#include <chrono>
#include <cmath>
#include <stdexcept>

namespace engine {

namespace {

constexpr std::chrono::sys_days FIRST_DAY = std::chrono::year(1) / 1 / 1;

std::chrono::year_month_day dayOf(DateTime date) { return FIRST_DAY + std::chrono::days(date.Ticks / DateTime::DAY); }

// Takes a text to pieces. What does not fit makes it fail, and it stays so.
class Reader {
public:
    explicit Reader(std::string_view text) : _at(text.data()), _end(text.data() + text.size()) {}

    bool Failed() const { return _failed; }
    // A failure counts as the end, so TryParse skips the optional pieces after it and needs to ask
    // Failed() just once.
    bool AtEnd() const { return _failed || _at == _end; }

    int Number() {
        unsigned number = 0;
        // Read as unsigned, since from_chars then takes no minus sign: "2018--3" fails.
        const auto [next, error] = std::from_chars(_at, _end, number);
        if (error != std::errc() || number > 9999) return fail();
        _at = next;
        return int(number);
    }

    int NumberAfter(std::string_view separators) {
        if (AtEnd() || separators.find(*_at++) == separators.npos) return fail();
        return Number();
    }

    std::int64_t Fraction() {
        if (*_at++ != '.' || _at == _end) return fail();
        std::int64_t ticks = 0;
        // For ".25" this adds 2 * 1000000 and 5 * 100000, so 2500000 ticks. After seven digits the
        // unit is 0: further digits are checked but add nothing.
        for (std::int64_t unit = DateTime::SECOND / 10; _at != _end; ++_at, unit /= 10) {
            if (*_at < '0' || *_at > '9') return fail();
            ticks += (*_at - '0') * unit;
        }
        return ticks;
    }

private:
    int fail() { _failed = true; return 0; }

    const char* _at;
    const char* _end;
    bool _failed = false;
};

std::optional<DateTime> make(int year, int month, int day, int hour, int minute, int second) {
    const auto date = std::chrono::year(year) / month / day;
    // ok() refuses days such as 30 February; the year has its own test because chrono also knows
    // years below 1.
    if (!date.ok() || year < 1 || year > 9999) return std::nullopt;
    if (hour < 0 || hour > 23 || minute < 0 || minute > 59 || second < 0 || second > 59) return std::nullopt;
    const auto days = (std::chrono::sys_days(date) - FIRST_DAY).count();
    return DateTime(days * DateTime::DAY + (hour * 3600 + minute * 60 + second) * DateTime::SECOND);
}

}    // namespace

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second) {
    const auto date = make(year, month, day, hour, minute, second);
    if (!date) throw std::invalid_argument("no such date and time");
    *this = *date;
}

std::optional<DateTime> DateTime::TryParse(std::string_view text) {
    Reader reader(text);
    // Declarators are evaluated from left to right, so the pieces are read in the order of the
    // text.
    const int year = reader.Number(), month = reader.NumberAfter("-/"), day = reader.NumberAfter("-/");
    int hour = 0, minute = 0, second = 0;
    std::int64_t fraction = 0;
    if (!reader.AtEnd()) {
        // Hour and minute come only together: "2018-09-03 15" fails at the missing colon.
        hour = reader.NumberAfter(" T");
        minute = reader.NumberAfter(":");
    }
    if (!reader.AtEnd()) second = reader.NumberAfter(":");
    // Whatever follows the seconds must be a fraction up to the very end, so trailing text fails.
    if (!reader.AtEnd()) fraction = reader.Fraction();
    const auto whole = reader.Failed() ? std::nullopt : make(year, month, day, hour, minute, second);
    return whole ? std::optional(DateTime(whole->Ticks + fraction)) : std::nullopt;
}

DateTime DateTime::Parse(std::string_view text) {
    if (const auto date = TryParse(text)) return *date;
    throw std::invalid_argument(std::string(text) + " is no date and time");
}

std::string DateTime::ToText() const {
    // Seven digits hold every tick, so the text loses nothing.
    return FormatDate(*this, Ticks % SECOND ? "yyyy-MM-dd HH:mm:ss.fffffff" : "yyyy-MM-dd HH:mm:ss", Culture::INVARIANT);
}

DateTime DateTime::FromDayNumber(double days) {
    constexpr double FIRST = -657434, LAST = 2958465;    // the years 100 to 9999
    // The margin of one day leaves room for a time of day on the first and last day. Written as a
    // negation, the test refuses NaN too.
    if (!(days > FIRST - 1 && days < LAST + 1)) throw std::out_of_range("no such day number");
    // The time of day counts upwards before the first day too.
    const double day = std::trunc(days), milliseconds = std::round(std::abs(days - day) * 86'400'000);
    // For -1.25 the day is -1 and the rest 0.25, which gives 1899-12-29 06:00.
    return DateTime(DateTime(1899, 12, 30).Ticks + std::int64_t(day) * DAY + std::int64_t(milliseconds) * (SECOND / 1000));
}

int DateTime::Year() const { return int(dayOf(*this).year()); }
int DateTime::Month() const { return int(unsigned(dayOf(*this).month())); }
int DateTime::Day() const { return int(unsigned(dayOf(*this).day())); }

}    // namespace engine
