// Pictures made from rows: cards, emblems, kits and other things that the game has many of.
#pragma once

#include "standin/content/Workshop.h"

#include <functional>

namespace content {

// What the pictures.tsv of a folder of content/ lists, by bundle. The drawing is done when a bundle's function is called.
std::map<std::string, std::function<Files()>> ListPictures(const Workshop& workshop, const std::string& folder);

}    // namespace content
