// The teams of a match, from wherever they come: a deck of the player, the tables, the server's answer, or nowhere yet.
#pragma once

#include "client/match/setup/StartInfo.h"

#include <map>

namespace Qm::WorkData::Common { struct DeckWork; struct OtherUserWork; }

namespace MatchDataManager {

// As the screen before a match shows it. The deck is the one that such matches start with, unless the mode says another.
struct OwnDeck {
    std::uint32_t deckId = 0;
    bool hasBadge = false;
    bool isTeamName = false;                       // shown by the team's name, not by the player's
    bool isAsStored = false;                       // with the deck's own club and formation, whatever was changed of them since
};
TeamInfo TeamOfDeck(const OwnDeck& deck);
TeamInfo TeamOfNpc(std::uint32_t npcId);
TeamInfo TeamToCome();                             // nobody knows yet who it is
TeamInfo TeamOfUser(const Qm::WorkData::Common::OtherUserWork& user);          // only its name is known. One that isn't there is to come

// As it takes the field.
TeamInfo PlayingNpc(std::uint32_t npcId);
TeamInfo PlayingDeck(std::uint32_t deckId);
TeamInfo PlayingTeam(SIDE side);                   // of the server's answer

// Which senses count from the start, if the teams are worth so much. Some also ask where the match is played.
void SetSenses(TeamInfo& team, const Qm::WorkData::Result::StartMatch::MatchTeamWork& work, SIDE side, std::uint32_t total, std::uint32_t rivalTotal);

// No two cards of a team have the same number: the best one keeps it, the others get the lowest that are free from 2 on.
std::map<const MatchCard*, std::uint32_t> GetTeamUniqueUniformNumber(const TeamInfo& team);

}    // namespace MatchDataManager
