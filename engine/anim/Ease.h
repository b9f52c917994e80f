#pragma once

#include <string_view>

namespace engine {

// How far a change has come (0 to 1, some curves beyond) when part `t` of its time has gone.
using Ease = double (*)(double t);

// By the name that stored data and tables use: "linear", "easeInQuad", "easeOutBack", ... See Ease.cpp for all.
// No name is linear; neither is an unknown one an error, but it is logged.
Ease FindEase(std::string_view name);

}    // namespace engine
