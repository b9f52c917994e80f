// Meshes, motions and what they are shown with, made from content/models.
#pragma once

#include "standin/content/Workshop.h"

namespace content {

// The table of player animations: a clip for each row of motions.tsv, in its order.
Files MakeMotions(const Workshop& workshop);

// How long the match AI has to wait for them.
Files MakeActionTimes(const Workshop& workshop);

}    // namespace content
