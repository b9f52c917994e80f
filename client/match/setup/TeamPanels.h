// The panel of a team on screens before a match: what it's worth, its formation and its kit.
#pragma once

#include "client/formation/FormationUniformObj.h"
#include "client/match/setup/StartInfo.h"

namespace MatchDataManager {

// A tap on the formation leads to the deck. The player's own panel has its number, too.
void ShowDeck(Ref<FormationUniformObj> panel, SIDE side, Callback<> openDeck, IconState formation, IconState kit);

}    // namespace MatchDataManager
