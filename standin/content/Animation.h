#pragma once

#include <string>
#include <vector>

namespace content {

// A vector animation as the game reads it. content/README.md tells how they are written.
struct Animation {
    std::string data;                      // its timelines
    std::string info;                      // whether it adds colours, and its pictures, one a line
    std::vector<std::string> pictures;
};

Animation MakeAnimation(const std::string& xml);    // an error names the line

}    // namespace content
