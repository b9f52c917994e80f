// Meshes, motions and what they are shown with, made from content/models.
#pragma once

#include "standin/content/Workshop.h"

#include <functional>

namespace content {

// The table of player animations: a clip for each row of motions.tsv, in its order.
Files MakeMotions(const Workshop& workshop);

// How long the match AI has to wait for them.
Files MakeActionTimes(const Workshop& workshop);

// What content/models/models.tsv lists, by bundle. They are made when a bundle's function is called.
std::map<std::string, std::function<Files()>> ListModels(const Workshop& workshop);

}    // namespace content
