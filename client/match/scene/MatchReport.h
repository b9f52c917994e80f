// Tells the server how a match ended, and where to go from there.
#pragma once

#include "client/match/setup/MatchMode.h"

namespace MatchScene {

Answer<MatchDataManager::SceneInfo> ReportEnd(bool isRetired);

}    // namespace MatchScene
