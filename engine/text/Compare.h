#pragma once

#include <algorithm>
#include <string_view>

namespace engine {

// For names in code and stored data, which are plain ASCII.
inline bool EqualIgnoringCase(std::string_view a, std::string_view b) {
    const auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; };
    return std::ranges::equal(a, b, {}, lower, lower);
}

// For what people type: capitals, both kinds of kana, and wide and narrow letters are the same.
bool ContainsLoosely(std::string_view text, std::string_view part);

}    // namespace engine
