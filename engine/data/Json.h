#pragma once

#include "engine/data/Data.h"

namespace engine {

// Numbers without a point are 64-bit integers and numbers with one are doubles, on the way in and out. Members keep
// their order. Text that is no JSON is an error.
Data ParseJson(std::string_view text);

enum class JsonStyle {
    PLAIN,
    ESCAPED,     // nothing but ASCII, other characters as \u and four lower-case digits
    INDENTED,
};
std::string ToJson(const Data& data, JsonStyle style = JsonStyle::PLAIN);

}    // namespace engine
