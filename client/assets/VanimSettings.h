// The text beside a vector animation: one line of settings, then the pictures that it needs.
//
//     add=on
//     plate                      from the animation's own bundle
//     qm/menu/menu_common/star   from another one
#pragma once

#include <string>
#include <string_view>
#include <vector>

struct VanimSettings {
    bool AdditionalColor = false;
    std::vector<std::string> Pictures;

    static VanimSettings Read(std::string_view text);
};
