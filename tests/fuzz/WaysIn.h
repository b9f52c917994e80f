// The ways on which data from outside comes into the game, so that damaged data can be tried on them. ./fuzz makes it up.
#pragma once

#include "engine/Core.h"

#include <map>

using namespace engine;

struct WayIn {
    std::function<void(const std::string& data, World& world)> use;    // as the game does; an exception is an answer, too
    std::vector<std::string_view> endings = {};                        // of packed files that are samples
    std::function<std::string()> sample = {};                          // one more
};

inline auto& WaysIn() { static std::map<std::string, WayIn> all; return all; }
inline bool AddWaysIn(std::map<std::string, WayIn> more) { return WaysIn().merge(more), true; }

void TryWayIn(const WayIn& way, const std::string& data);
