// Teams to which each user brings one card, for the modes that are played so. Users meet in a room (see Rooms.h), and each takes the place
// of today's formation that suits his card best:
//
//     Room& room = OpenForCards(call, "em", card);
//     if (!EnterWithCard(call, room, card)) ...                   // it's full, or has begun
//     StartTogether(call, room, {.Rival = RivalOfCards(call, npc), .Own = TeamOfCards(call, room)});
#pragma once

#include "standin/server/OtherUsers.h"
#include "standin/server/Rooms.h"

namespace standin {

std::int64_t TodaysFormation(engine::DateTime now);

// A card that plays nowhere in today's formation is refused, and one that isn't the player's.
Room& OpenForCards(const Call& call, const std::string& mode, std::uint64_t userCardId);
Room& OpenForCards(const Call& call, const std::string& mode, OtherUser host);           // somebody made-up, who waits for players
bool EnterWithCard(const Call& call, Room& room, std::uint64_t userCardId);
bool ChangeCard(const Call& call, Room& room, std::uint64_t userCardId);                 // at the same place; false: it can't play there
void LetOthersBringCards(const Call& call, Room& room, double seconds);                  // as LetOthersCome has it, at least of the room's CardLevel

void UseItem(const Call& call, Room& room, bool isUsed);   // the caller, in this match
std::int64_t ItemsIn(const Room& room);

// What both modes answer alike. Who polls hears who is there, and his room gathers; with so many members it can begin. Null: he isn't in it.
void TellRoomInfo(const Call& call, const std::string& mode, const Value& answer);
Room* PollRoom(const Call& call, const std::string& mode, std::size_t fewest, const Value& answer);

Data::Table PlacesOf(const Room& room);                    // who holds which, as clients are told
Data::Table RowOf(const Call& call, const Room& room);     // the room in a list of them
Data::Table TeamOfCards(const Call& call, const Room& room);    // somebody else helps out at free places
std::vector<std::uint64_t> MatesIn(const Call& call, const Value& team);       // who has brought a card beside the caller
Data::Table RivalOfCards(const Call& call, std::int64_t npc);   // a ComputerTeam without a bench, as it meets a team that has none

// What their match is rated by.
struct CardTeamFigures { std::int64_t Users = 0, Rarity = 0, Levels = 0; };    // rarity: a hundred times the average number of stars
CardTeamFigures FiguresOf(const Value& team);
std::int64_t GradeOf(std::int64_t value, std::int64_t lowest, std::int64_t highest);     // from C to S+, between the figures for both

}    // namespace standin
