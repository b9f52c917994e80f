#pragma once

#include "engine/data/Geometry.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// A text freed of its tags, and what they said: <color=#f00>, <color=red>, <size=30>, <b>, <i>. Anything else between
// angle brackets is text.
struct RichText {
    struct Span {
        std::size_t begin = 0;                     // first byte; it reaches to the next span
        bool bold = false, italic = false;
        std::optional<Color> color;
        std::optional<float> size;
    };

    std::string text;
    std::vector<Span> spans;                       // at least one

    explicit RichText(std::string_view source);
    static RichText Plain(std::string_view text);  // all of it, tags too
};

}    // namespace engine
