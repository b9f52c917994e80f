// Matches that developers open at any scene: client/match/README.md lists the options.
#pragma once

#include "client/framework/scene/SceneManager.h"

namespace match { struct MatchConfig; }

namespace MatchScene::ShownMatch {

void Begin(const Qm::SceneOptions& options);           // instead of one that the server knows
int RowOf(const Qm::SceneOptions& options, int usual); // of its sub-scenes; its setting has a usual one
void Change(match::MatchConfig& config);               // by the options of the current screen; others have none

}    // namespace MatchScene::ShownMatch
