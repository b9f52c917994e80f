#pragma once

#include <map>
#include <string>

namespace content {

using Files = std::map<std::string, std::string, std::less<>>;    // by path with its ending
using Packs = std::map<std::string, Files>;                       // by the names of the bundles; "" comes with the game

}    // namespace content
