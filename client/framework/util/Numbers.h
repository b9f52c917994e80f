// Small things about numbers.
#pragma once

#include <cmath>
#include <cstdint>
#include <vector>

namespace Qm::Util {

// Unsigned numbers stop at 0.
template <std::unsigned_integral T>
constexpr T USub(T baseValue, std::type_identity_t<T> subValue) { return baseValue > subValue ? baseValue - subValue : 0; }

constexpr bool IsZeroValue(float value) { return std::abs(value) < 0.00001f; }

constexpr bool IsOverflowValue(std::int64_t baseValue, std::int64_t addValue, std::int64_t maxValue) {
    std::int64_t sum = 0;
    return __builtin_add_overflow(baseValue, addValue, &sum) ? addValue > 0 : sum > maxValue;
}

// From one value at 0 to the other at 1. Whole numbers are rounded, halves to the even one.
template <class T>
T Lerp(double rate, T value0, T value1) {
    if (rate <= 0) return value0;
    if (rate >= 1) return value1;
    const double value = double(value0) + (double(value1) - double(value0)) * rate;
    return T(std::integral<T> ? std::nearbyint(value) : value);
}

// The digits of a number for widgets that show each in a place of its own, from the last one on. With a maxDigit there are
// that many: a larger number shows nothing but nines, and a shorter one is filled up with 0, or -1 for blank places.
std::vector<int> DecimalDecompose(std::uint32_t numValue, int maxDigit, bool zeroFill);

}    // namespace Qm::Util
