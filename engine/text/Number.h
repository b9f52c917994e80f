#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// A number by a pattern such as "D2", "F1", "#,0" or "+0;-0;0". Without one it has at most 7 digits if it is a float and
// 15 if it is a double. What is cut off is rounded, halves away from 0.
std::string FormatNumber(std::int64_t number, std::string_view pattern = {});
std::string FormatNumber(std::uint64_t number, std::string_view pattern = {});
std::string FormatNumber(float number, std::string_view pattern = {});
std::string FormatNumber(double number, std::string_view pattern = {});

// As few digits as read back as the same number.
std::string ShortestText(float number);

// The number that makes up a whole text; nothing if it is no number or does not fit. A full stop separates decimals.
// For integers of 32 and 64 bits, short ones without a sign, float and double.
template <class T> std::optional<T> ReadNumber(std::string_view text);

}    // namespace engine
