// Decks of opponents that the player looks at, each as its mode has last brought it; empty before that.
#pragma once

#include "client/deck/FormationDataManager.h"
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

// Such a deck; nothing for other cards, as they belong to a match that has its teams.
struct OtherDeck {
    FormationDataManager::DeckData deck;
    std::optional<std::vector<std::uint32_t>> masteryLevels;
};
std::optional<OtherDeck> FindOtherDeck(LocalCardData::DATA_TYPE cards);
