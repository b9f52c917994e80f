// Decks of opponents that the player looks at, each as its mode has last brought it; empty before that.
#pragma once

#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/League.h"
#include "client/workdata/nodes/Pravel.h"
#include "client/workdata/nodes/StartMatch.h"

namespace LeagueDataManager {
inline Qm::WorkData::Result::Mode::League::GetLeagueDeckWork OtherUserDeckWork;    // of any of the leagues
}

namespace PravelDataManager {
inline Qm::WorkData::Result::Mode::Pravel::GetPravelDeckWork MatchUserDeckWork;
}

namespace RDFormationData {
// The rival's team of the match that is next in the set under way; empty if all three are decided.
Qm::WorkData::Result::StartMatch::MatchTeamWork MatchTeamWork();
}
