/*
 * Writes numbers by first turning them into a Decimal, a row of digits and the place of the point,
 * so that rounding and filling in work on text and not on binary fractions. The function format
 * chooses between the general form and custom, and the D, F and N forms are rewritten as custom
 * patterns. There a section is chosen, the number is rounded to the decimals of that section, and
 * fillIn puts the digits into it. Both readPlaces and fillIn walk the section through eachSign, so
 * they agree on what is a place and what is plain text. ReadNumber goes the other way and also
 * reads the digits behind a format letter.
 */
#include "engine/text/Number.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>

namespace engine {

namespace {

// 12.5 is "125" with the point behind 2 digits, 0.05 is "5" with the point behind -1.
struct Decimal {
    std::string digits;    // neither begins nor ends with 0; empty for 0
    int point = 0;
    bool negative = false;

    // Places outside the stored digits read as '0', so callers need no bounds: for 12.5, At(0) is
    // '2', At(-1) is '5' and At(5) is '0'.
    char At(int place) const {    // 0 is the digit before the point, 1 the one to its left, -1 the first decimal
        const int index = point - 1 - place;
        return index >= 0 && index < int(digits.size()) ? digits[std::size_t(index)] : '0';
    }

    void Tidy() {
        while (digits.ends_with('0')) digits.pop_back();
        // If no digits are left the search gives npos, which the minimum turns into 0.
        const auto zeros = std::min(digits.find_first_not_of('0'), digits.size());
        digits.erase(0, zeros);
        // Each zero taken from the front moves the point along: "05" with the point behind 1
        // becomes "5" with the point behind 0, still 0.5.
        point -= int(zeros);
        // Zero drops its sign, so -0.3 rounded to no decimals is written "0" and not "-0".
        if (digits.empty()) point = 0, negative = false;
    }

    void Round(int decimals) {
        const int kept = point + decimals;
        if (kept >= int(digits.size())) return;
        // Below 0 the first digit stands further right than the first place cut off, so the number
        // becomes 0: 0.05 without decimals has kept at -1. At exactly 0 the first digit itself
        // decides: 0.5 becomes 1.
        const bool up = kept >= 0 && digits[std::size_t(kept)] >= '5';
        digits.resize(std::size_t(std::max(kept, 0)));
        if (up) {
            // Carries over nines. 9.96 with one decimal keeps "99", which turns into "00"; the "1"
            // put in front moves the point, and the result is 10.
            auto last = digits.rbegin();
            for (; last != digits.rend() && *last == '9'; ++last) *last = '0';
            if (last != digits.rend()) ++*last;
            else digits.insert(0, "1"), ++point;
        }
        Tidy();
    }
};

template <class T>
std::string toChars(T number, auto... how) {
    std::array<char, 64> text;
    return {text.data(), std::to_chars(text.data(), text.data() + text.size(), number, how...).ptr};
}

template <class T> constexpr int PRECISION = std::same_as<T, float> ? 7 : 15;

template <class T>
Decimal toDecimal(T number) {
    Decimal decimal{.negative = number < 0};
    if constexpr (std::integral<T>) {
        decimal.digits = toChars(number);
        // The sign is cut from the text rather than the number negated, as the lowest 64-bit
        // integer has no positive counterpart.
        if (decimal.negative) decimal.digits.erase(0, 1);
        decimal.point = int(decimal.digits.size());
    } else {
        // Takes 7 or 15 digits before any rounding by the pattern. The double 2.675 is stored
        // slightly below that value but reads 2.67500000000000 here, and so becomes 2.68 with two
        // decimals.
        const std::string text = toChars(std::abs(number), std::chars_format::scientific, PRECISION<T> - 1);
        const auto e = text.find('e');    // "1.250000e+01"
        decimal.digits = text.substr(0, 1) + text.substr(2, e - 2);
        // One digit stands before the point in this notation, hence the 1 added: "1.250000e+01"
        // gives a point behind 2 digits.
        decimal.point = std::atoi(text.c_str() + e + 1) + 1;
    }
    decimal.Tidy();
    return decimal;
}

std::string general(std::integral auto number) { return toChars(number); }

template <std::floating_point T>
std::string general(T number) {
    // Zero is handled apart because negative zero would come out as "-0".
    std::string text = number == 0 ? "0" : toChars(number, std::chars_format::general, PRECISION<T>);
    std::ranges::replace(text, 'e', 'E');
    return text;
}

// What a custom pattern asks for, read before anything is written.
struct Places {
    int whole = 0, wholeNeeded = 0, decimals = 0, decimalsNeeded = 0;
    bool grouped = false;
};

// Calls back for each sign that stands for itself, and for each '0', '#' and '.'.
void eachSign(std::string_view section, auto literal, auto placeholder) {
    // A backslash or quotes make signs literal. A quote that isn't closed reaches to the end of
    // the section, a backslash at the very end stands for itself, and commas are dropped.
    for (std::size_t at = 0; at < section.size(); ++at) {
        const char c = section[at];
        if (c == '\\' && at + 1 < section.size()) literal(section[++at]);
        else if (c == '\'' || c == '"') while (++at < section.size() && section[at] != c) literal(section[at]);
        else if (c == '0' || c == '#' || c == '.') placeholder(c);
        else if (c != ',') literal(c);
    }
}

Places readPlaces(std::string_view section) {
    Places places;
    bool decimal = false;
    eachSign(section, [](char) {}, [&](char c) {
        if (c == '.') decimal = true;
        else if (decimal) {
            ++places.decimals;
            // The last '0' decides, so a '#' before it is needed as well: ".#0" demands two
            // decimals.
            if (c == '0') places.decimalsNeeded = places.decimals;
        } else {
            ++places.whole;
            // From the first '0' on, each place before the point must be filled: "#0#" needs two
            // digits.
            if (c == '0' || places.wholeNeeded) ++places.wholeNeeded;
        }
    });
    // Where the comma stands among the places doesn't matter; it switches on grouping by thousands
    // for the whole number.
    places.grouped = section.substr(0, section.find('.')).find(',') != section.npos;
    return places;
}

std::string fillIn(const Decimal& number, std::string_view section) {
    const Places places = readPlaces(section);
    int next = std::max({places.whole, number.point, 0});    // places before the point still to come
    // Trailing zeros go as far as the pattern allows: 1.5 by "0.0##" is cut from three decimals to
    // one.
    int decimals = places.decimals;
    while (decimals > places.decimalsNeeded && number.At(-decimals) == '0') --decimals;
    // Places at or above this one stay blank: 7 by "#00" skips the '#' and gives "07".
    const int first = std::max(number.point, places.wholeNeeded);

    std::string text;
    bool started = false, decimal = false;
    int written = 0;
    const auto writeWhole = [&] {
        --next;
        if (next >= first) return;
        text += number.At(next);
        // Places are counted from the point, so a comma follows places 3, 6 and so on, but not
        // place 0.
        if (places.grouped && next && next % 3 == 0) text += ',';
    };
    eachSign(section, [&](char c) { text += c; }, [&](char c) {
        if (c == '.') {
            if (decimals && !decimal) text += '.';
            decimal = true;
        } else if (decimal) {
            if (++written <= decimals) text += number.At(-written);
        } else {
            // All surplus digits go out at the first place, which keeps the literals at their
            // distance from the point: 12345 by "0-00" gives "123-45".
            if (!std::exchange(started, true)) while (next > places.whole) writeWhole();    // more digits than places
            writeWhole();
        }
    });
    return text;
}

// Sections for positive numbers, negative ones and 0 are separated by semicolons.
std::string custom(Decimal number, std::string_view pattern) {
    std::array<std::string_view, 3> sections;
    std::size_t count = 0;
    // The break on the last section comes before the step, which would otherwise cut more than is
    // left. Sections after the third are ignored.
    for (std::string_view rest = pattern; count < 3; rest.remove_prefix(sections[count - 1].size() + 1)) {
        sections[count] = rest.substr(0, rest.find(';'));
        if (sections[count++].size() == rest.size()) break;
    }
    const bool ownSign = number.negative && count > 1 && !sections[1].empty();
    std::string_view section = sections[ownSign ? 1 : 0];
    // Rounding comes before the test for 0, so -0.3 by "+0;-0;0" ends up in the third section and
    // gives "0".
    number.Round(readPlaces(section).decimals);
    if (number.digits.empty() && count > 2 && !sections[2].empty()) section = sections[2];
    else if (number.digits.empty()) section = sections[0];
    // A section for negative numbers writes its own sign. Otherwise a minus goes in front of the
    // first section: -5 by "0.0" gives "-5.0".
    return (number.negative && !ownSign ? "-" : "") + fillIn(number, section);
}

template <class T>
std::string format(T number, std::string_view pattern) {
    // Must come before toDecimal, which relies on an exponent that these values don't have in
    // their text.
    if constexpr (std::floating_point<T>)
        if (!std::isfinite(number)) return std::isnan(number) ? "NaN" : number > 0 ? "Infinity" : "-Infinity";
    // Must come before the substr below, which throws on an empty view.
    if (pattern.empty()) return general(number);
    const auto digits = ReadNumber<std::uint32_t>(pattern.substr(1));
    // A letter is a format only when alone or followed by 0 to 99. The cast is needed because
    // isalpha is undefined for negative values, which bytes of UTF-8 can be.
    if (!std::isalpha(static_cast<unsigned char>(pattern[0])) || (pattern.size() > 1 && (!digits || *digits > 99)))
        return custom(toDecimal(number), pattern);

    // Without digits there are two decimals, and with 0 no point: "F0" becomes "0" and "N1"
    // becomes "#,0.0".
    const auto withPoint = [&](std::string whole) {
        const auto decimals = digits.value_or(2);
        return custom(toDecimal(number), decimals ? whole + "." + std::string(decimals, '0') : whole);
    };
    switch (pattern[0]) {
    // At least one zero is kept, so "D0" still writes a digit. -5 by "D2" gives "-05".
    case 'd': case 'D': return custom(toDecimal(number), std::string(std::max(digits.value_or(1), 1u), '0'));
    case 'f': case 'F': return withPoint("0");
    case 'n': case 'N': return withPoint("#,0");
    default: return general(number);
    }
}

}    // namespace

std::string FormatNumber(std::int64_t number, std::string_view pattern) { return format(number, pattern); }
std::string FormatNumber(std::uint64_t number, std::string_view pattern) { return format(number, pattern); }
std::string FormatNumber(float number, std::string_view pattern) { return format(number, pattern); }
std::string FormatNumber(double number, std::string_view pattern) { return format(number, pattern); }

std::string ShortestText(float number) { return toChars(number); }

template <class T>
std::optional<T> ReadNumber(std::string_view text) {
    T number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // Reading must reach the end of the text, so "12a" gives nothing.
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

// The template's body is in this source file, so a further type needs its own line here before
// others can link to it.
template std::optional<std::uint8_t> ReadNumber(std::string_view text);
template std::optional<std::uint16_t> ReadNumber(std::string_view text);
template std::optional<std::int32_t> ReadNumber(std::string_view text);
template std::optional<std::uint32_t> ReadNumber(std::string_view text);
template std::optional<std::int64_t> ReadNumber(std::string_view text);
template std::optional<std::uint64_t> ReadNumber(std::string_view text);
template std::optional<float> ReadNumber(std::string_view text);
template std::optional<double> ReadNumber(std::string_view text);

}    // namespace engine
