#pragma once

#include "standin/content/Workshop.h"

namespace content {

// Makes what the game reads from a source file, by the ending of its name: a layout, a drawing, a table of drawings, an
// animation, a movie. Any other file stays as it is. `name` is its path in the pack.
Made Convert(const Workshop& workshop, const std::filesystem::path& file, const std::string& name);

bool IsMadeOnMainThread(std::string_view name);    // as it needs graphics

}    // namespace content
