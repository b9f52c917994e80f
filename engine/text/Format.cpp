/*
 * Fills values into a pattern in one pass. FormatAll copies the pattern byte by byte and hands
 * what stands between a pair of braces to readPlaceholder. A field that is accepted is written by
 * ToText according to the type its value holds, then brought to its width by fillUp.
 */
#include "engine/text/Format.h"

#include "engine/text/Number.h"

#include <algorithm>
#include <charconv>

namespace engine {

namespace {

// The field "{0,3:D2}" of a pattern.
struct Placeholder {
    std::size_t index = 0;
    int width = 0;    // negative: filled up on the right
    std::string_view pattern;
};

// Reads what stands between two braces, or nothing if it is no placeholder.
std::optional<Placeholder> readPlaceholder(std::string_view text) {
    Placeholder field;
    const char* const end = text.data() + text.size();
    // The index is unsigned, so a minus sign fails here and "{-1}" stays text.
    auto [at, error] = std::from_chars(text.data(), end, field.index);
    if (error != std::errc()) return std::nullopt;
    if (at != end && *at == ',') {
        do ++at; while (at != end && *at == ' ');
        const auto [next, wrong] = std::from_chars(at, end, field.width);
        if (wrong != std::errc() || std::abs(field.width) > 1000) return std::nullopt;
        at = next;
    }
    // Steps over the colon while testing for it. If the number ends the field, the pattern is an
    // empty view.
    if (at != end && *at++ != ':') return std::nullopt;
    field.pattern = {at, end};
    return field;
}

std::string fillUp(std::string text, int width) {
    const auto missing = std::size_t(std::abs(width));
    // Bytes of the form 10xxxxxx continue a character in UTF-8, so the width counts code points:
    // "é" has two bytes but gets two blanks at width 3.
    const auto length = std::size_t(std::ranges::count_if(text, [](char c) { return (c & 0xC0) != 0x80; }));
    if (length < missing) text.insert(width > 0 ? 0 : text.size(), missing - length, ' ');
    return text;
}

}    // namespace

std::string ToText(const FormatValue& value, std::string_view pattern) {
    // With a pattern such as "D2" a member of an enumeration is written as its number instead.
    if (!value.name.empty() && pattern.empty()) return std::string(value.name);
    return std::visit([&]<class T>(const T& item) -> std::string {
        if constexpr (std::same_as<T, std::string_view>) return std::string(item);
        else if constexpr (std::same_as<T, DateTime>) return FormatDate(item, pattern.empty() ? "G" : pattern);
        else return FormatNumber(item, pattern);
    }, value.value);
}

std::string FormatAll(std::string_view pattern, const FormatValue* values, std::size_t count) {
    std::string text;
    for (std::size_t at = 0; at < pattern.size();) {
        const char c = pattern[at];
        if ((c == '{' || c == '}') && pattern.substr(at + 1).starts_with(c)) {    // "{{" stands for "{"
            text += c;
            at += 2;
            continue;
        }
        // Another opening brace ends the search too: in "{a{0}" the first brace is text and "{0}"
        // is still filled.
        const auto end = c == '{' ? pattern.find_first_of("{}", at + 1) : pattern.npos;
        const auto field = end != pattern.npos && pattern[end] == '}' ? readPlaceholder(pattern.substr(at + 1, end - at - 1))
                                                                      : std::nullopt;
        if (!field) {
            text += c;
            ++at;
            continue;
        }
        // An index without a value still takes up its width: "{5,3}" with one value gives three
        // blanks.
        text += fillUp(field->index < count ? ToText(values[field->index], field->pattern) : "", field->width);
        at = end + 1;
    }
    return text;
}

}    // namespace engine
