#pragma once

#include <string>

namespace engine::Clipboard {

void Set(const std::string& text);
std::string Get();                             // empty if there is no text in it

}    // namespace engine::Clipboard
