// Meshes, motions and what they are shown with, made from content/models.
#pragma once

#include "standin/content/Packer.h"

namespace content {

// All that content/models/ has: models, motions, and pictures for them.
void AddModels(Packer& packer, const Workshop& workshop);

// The table of player animations: a clip for each row of motions.tsv, in its order.
Files MakeMotions(const Workshop& workshop);

// Pieces of them, for players who are shown elsewhere.
Packs MakeTimeLines(const Workshop& workshop);

// How long the match AI has to wait for them.
Files MakeActionTimes(const Workshop& workshop);

}    // namespace content
