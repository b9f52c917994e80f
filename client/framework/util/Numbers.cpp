/*
 * Splits a number into its decimal digits, the last one first.
 */
#include "client/framework/util/Numbers.h"

#include <algorithm>

namespace Qm::Util {

std::vector<int> DecimalDecompose(std::uint32_t numValue, int maxDigit, bool zeroFill) {
    // 1234 at 3 digits becomes 999. From 10 on no limit is needed, as 32 bits hold at most ten
    // digits.
    if (maxDigit > 0 && maxDigit < 10) numValue = std::min(numValue, std::uint32_t(std::pow(10, maxDigit)) - 1);
    std::vector<int> digits;
    // Even 0 gives one digit.
    do digits.push_back(int(numValue % 10)); while (numValue /= 10);
    if (int(digits.size()) < maxDigit) digits.resize(std::size_t(maxDigit), zeroFill ? 0 : -1);
    return digits;
}

}    // namespace Qm::Util
