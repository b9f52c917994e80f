// Texts made of values, by patterns as code and text tables hold them:
//
//     Format("{0}/{1:D2}", 3, 5)                       // "3/05"
//     Format("{0:+0;-0;0}", 7)                         // "+7"; also "#,0", "0.0", "F1", "X", and widths: {0,3}
//     FormatDate(date, "d/MMM/yyyy", Culture::ENGLISH) // "5/Mar/2019"; also the short forms "d", "t" and "g"
//
// Numbers read alike in all cultures here. No pattern is an error: what can't be filled stays empty, and a brace that
// belongs to nothing stays as it is.
#pragma once

#include "engine/text/DateTime.h"

#include <concepts>
#include <initializer_list>
#include <string>
#include <string_view>
#include <variant>

namespace engine {

enum class Culture { INVARIANT, JAPANESE, ENGLISH };

// The default is the culture of all that is shown. Data and files use the invariant one.
std::string FormatDate(DateTime date, std::string_view pattern, Culture culture = Culture::JAPANESE);

// A value to be written.
struct FormatValue {
    std::variant<std::int64_t, std::uint64_t, float, double, DateTime, std::string_view> value;
    std::string_view name = {};    // of a member of an enumeration

    FormatValue(bool flag) : value(flag ? "True" : "False") {}
    FormatValue(std::signed_integral auto number) : value(std::int64_t(number)) {}
    FormatValue(std::unsigned_integral auto number) : value(std::uint64_t(number)) {}
    FormatValue(float number) : value(number) {}
    FormatValue(double number) : value(number) {}
    FormatValue(DateTime date) : value(date) {}
    FormatValue(const char* text) : value(text) {}
    FormatValue(std::string_view text) : value(text) {}
    FormatValue(const std::string& text) : value(text) {}
    template <class E> requires std::is_enum_v<E>
    FormatValue(E member) : value(std::int64_t(member)) {
        if constexpr (requires { ListOf(member); }) name = NameOf(member);
    }
};

// The value alone. Numbers with a point have at most 7 digits, or 15 if they are doubles.
std::string ToText(const FormatValue& value, std::string_view pattern = {});

std::string FormatAll(std::string_view pattern, const FormatValue* values, std::size_t count);

std::string Format(std::string_view pattern, const auto&... values) {
    const std::initializer_list<FormatValue> all{FormatValue(values)...};
    return FormatAll(pattern, all.begin(), all.size());
}

}    // namespace engine
