// Named texts that tools keep on this device, beside the game's own files.
#pragma once

#include "client/Client.h"

#include <optional>

namespace tools::Preferences {

std::optional<std::string> Get(const std::string& key);
void Set(const std::string& key, const std::string& text);
void Delete(const std::string& key);

}    // namespace tools::Preferences
