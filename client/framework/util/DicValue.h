#pragma once

#include "client/Client.h"
#include "engine/data/Data.h"

namespace Qm::Util {

// What stands at a path such as "items[2].name", or none.
const Data* GetDicValue(const Data& dic, std::string_view path);

// The same as text, empty if there is nothing.
std::string GetDicStr(const Data& dic, std::string_view path);

}    // namespace Qm::Util
