// Who takes the field: a player, one of the others whom he can meet, or the computer. A team is a plain table, and a mode that keeps it
// can show a match again as it was, whatever its players have changed since.
//
//     StartMatch(call, {.Type = TYPE::JEWEL_DUEL, .Rival = UserTeam(call, id), .Result = "Jd"});
//     call.Result["Mode.League.GetLeagueDeck"] = UserDeck(call, id);         // only to be looked at
#pragma once

#include "client/workdata/enums/Uniform.h"
#include "standin/server/Command.h"

namespace standin {

// Of the player himself. A deck with gaps can't play: it is refused.
Data::Table OwnTeam(const Owner& player, std::int64_t deck, CSDEF::UNIFORM::SIDE kit);
Data::Table OwnClub(const Owner& player, std::int64_t deck, CSDEF::UNIFORM::SIDE kit);     // called as his club: for events that name him so before the match

// Of anybody: see OtherUsers.h. Those with an account may have a deck for each mode; 0 is the one that they play with now.
Data::Table UserTeam(const Call& call, std::uint64_t user, std::int64_t deck = 0);
Data::Table UserDeck(const Call& call, std::uint64_t user, std::int64_t deck = 0);     // its cards too; it may have gaps

// Users who play as one team, in the kit of one of them. By place: a Card, and the User who brings it, if it's somebody's.
Data::Table SharedTeam(const Call& call, std::uint64_t leader, std::int64_t formation, std::int64_t captain, const Data::Table& players);

Data::Table ComputerTeam(const Owner& player, std::int64_t npc);                       // a row of MasterNpc, named in the player's language

}    // namespace standin
