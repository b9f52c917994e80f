#pragma once

#include <string_view>

namespace standin {

bool IsAllowedName(std::string_view name);       // for a player: others read it

}    // namespace standin
