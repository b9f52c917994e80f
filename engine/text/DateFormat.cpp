/*
 * Writes a date by a pattern of letters. FormatDate swaps a one-letter short pattern for the
 * culture's long one, then cuts the pattern into runs of equal letters and has field() turn each
 * into text. Runs that mean nothing to it, such as slashes, go out unchanged.
 */
#include "engine/text/Format.h"

#include <array>

namespace engine {

namespace {

struct ShortPattern {
    char letter;
    // Indexed by the number of the Culture value, so the order must match that enum.
    std::array<std::string_view, 3> patterns;    // by culture
};
constexpr ShortPattern SHORT_PATTERNS[] = {
    {'d', {"MM/dd/yyyy", "yyyy/MM/dd", "M/d/yyyy"}},
    {'t', {"HH:mm", "H:mm", "h:mm tt"}},
    {'g', {"MM/dd/yyyy HH:mm", "yyyy/MM/dd H:mm", "M/d/yyyy h:mm tt"}},
    {'G', {"MM/dd/yyyy HH:mm:ss", "yyyy/MM/dd H:mm:ss", "M/d/yyyy h:mm:ss tt"}},
};

constexpr std::string_view MONTHS[] = {"Jan", "Feb", "Mar", "Apr", "May", "Jun", "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};

std::string digits(int number, std::size_t atLeast) {
    std::string text = std::to_string(number);
    // Pads but never cuts: 7 with at least 2 digits gives 07, 2024 stays 2024.
    return text.insert(0, std::max(atLeast, text.size()) - text.size(), '0');
}

// What a run of one letter stands for, such as "MMM"; nothing if it stands for itself.
std::optional<std::string> field(const DateTime& date, char letter, std::size_t count, Culture culture) {
    switch (letter) {
    case 'y': return count > 2 ? digits(date.Year(), count) : digits(date.Year() % 100, count);
    case 'M':
        if (count < 3) return digits(date.Month(), count);
        return culture == Culture::JAPANESE ? digits(date.Month(), 1) : std::string(MONTHS[date.Month() - 1]);
    case 'd': return digits(date.Day(), count);
    case 'H': return digits(date.Hour(), count);
    // Midnight and noon both show 12: (0 + 11) % 12 + 1 = 12, while 13 gives 1.
    case 'h': return digits((date.Hour() + 11) % 12 + 1, count);
    case 'm': return digits(date.Minute(), count);
    case 's': return digits(date.Second(), count);
    // Padded to seven digits first, then cut and not rounded: 1234567 ticks with fff give 123.
    case 'f': return digits(int(date.Ticks % DateTime::SECOND), 7).substr(0, count);
    case 't':
        if (culture == Culture::JAPANESE) return date.Hour() < 12 ? "午前" : "午後";
        return date.Hour() < 12 ? "AM" : "PM";
    default: return std::nullopt;
    }
}

}    // namespace

std::string FormatDate(DateTime date, std::string_view pattern, Culture culture) {
    // The inner call goes no deeper, as each pattern in the table is longer than one letter.
    for (auto& [letter, patterns] : SHORT_PATTERNS)
        if (pattern.size() == 1 && pattern[0] == letter) return FormatDate(date, patterns[std::size_t(culture)], culture);
    std::string text;
    while (!pattern.empty()) {
        const char letter = pattern[0];
        // For the last run the search gives npos, which min turns into the rest of the pattern.
        const auto length = std::min(pattern.find_first_not_of(letter), pattern.size());
        text += field(date, letter, length, culture).value_or(std::string(pattern.substr(0, length)));
        pattern.remove_prefix(length);
    }
    return text;
}

}    // namespace engine
