#include "engine/data/Data.h"

#include <algorithm>
#include <charconv>
#include <cstdio>

namespace engine {

std::string_view TakeName(std::string_view& names) {
    auto name = names.substr(0, names.find(','));
    names.remove_prefix(std::min(names.size(), name.size() + 1));
    while (name.starts_with(' ')) name.remove_prefix(1);
    while (name.ends_with(' ')) name.remove_suffix(1);
    return name;
}

Date ToDate(const std::string& text) {
    unsigned year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0;
    std::sscanf(text.c_str(), "%4u-%2u-%2u %2u:%2u:%2u", &year, &month, &day, &hour, &minute, &second);
    const auto date = std::chrono::year(int(year)) / int(month) / int(day);
    if (!date.ok() || hour > 23 || minute > 59 || second > 59) throw std::invalid_argument(text + " is no date");
    return std::chrono::local_days(date) + std::chrono::hours(hour) + std::chrono::minutes(minute) +
           std::chrono::seconds(second);
}

std::string ToText(Date date) {
    const auto midnight = std::chrono::floor<std::chrono::days>(date);
    const std::chrono::year_month_day day(midnight);
    const std::chrono::hh_mm_ss time(date - midnight);
    char text[32];
    std::snprintf(text, sizeof text, "%04d-%02u-%02u %02d:%02d:%02d", int(day.year()), unsigned(day.month()),
                  unsigned(day.day()), int(time.hours().count()), int(time.minutes().count()),
                  int(time.seconds().count()));
    return text;
}

namespace {

template <class T>
T numberIn(const std::string& text) {
    T number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size()) throw std::invalid_argument("\"" + text + "\" is no number");
    return number;
}

}    // namespace

double Data::Number() const {
    if (const auto* text = std::get_if<std::string>(&value)) return numberIn<double>(*text);
    const auto* whole = std::get_if<std::int64_t>(&value);
    return whole ? double(*whole) : As<double>();
}

std::int64_t Data::Whole() const {
    const auto* text = std::get_if<std::string>(&value);
    return text ? numberIn<std::int64_t>(*text) : As<std::int64_t>();
}

bool Data::Truth() const {
    const auto* text = std::get_if<std::string>(&value);
    if (!text) return As<bool>();
    if (*text != "true" && *text != "false") throw std::invalid_argument("\"" + *text + "\" is neither true nor false");
    return *text == "true";
}

const Data::List& Data::Items(List& room) const {
    const auto* text = std::get_if<std::string>(&value);
    if (!text) return As<List>();
    const auto trimmed = [](std::string_view item) {
        while (item.starts_with(' ')) item.remove_prefix(1);
        while (item.ends_with(' ')) item.remove_suffix(1);
        return std::string(item);
    };
    for (std::string_view rest = *text; !rest.empty();) {
        const auto end = std::min(rest.find(';'), rest.size());
        room.push_back(trimmed(rest.substr(0, end)));
        rest.remove_prefix(std::min(end + 1, rest.size()));
    }
    return room;
}

}    // namespace engine
