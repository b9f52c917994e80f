// Texts counted and cut by what a reader takes for one character, however many bytes or marks it is made of.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

std::vector<std::string_view> Characters(std::string_view text);
std::size_t CountCharacters(std::string_view text);
std::string_view FirstCharacters(std::string_view text, std::size_t count);

// The code point at the start of a text, and how many bytes it takes. Broken bytes are one character each.
struct CodePoint { char32_t value; int length; };
CodePoint FirstCodePoint(std::string_view text);

std::string ToLower(std::string text);             // of names in tables: the letters A to Z

}    // namespace engine
