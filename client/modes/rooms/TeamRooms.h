// Teams to which each of up to eleven users brings one card. They meet in rooms. More than one mode is played so: what differs between them is
// a record, and their screens are those of this folder, with little of their own.
#pragma once

#include "client/net/CommandResult.h"
#include "client/storage/LocalRecords.h"
#include "client/workdata/enums/Match.h"

#include <map>

namespace TeamRooms {

constexpr std::size_t PLACES = 11;
constexpr char BUNDLE_PATH[] = "qm/menu/match/tb/menu_match_tb_eleven_match";     // with the films that all of them show

// The room that the player makes or enters next, or is in.
struct Way {
    bool isHost = true;
    std::string code;
    std::uint64_t hostUserId = 0;
};

struct Member {
    std::uint64_t userId = 0;
    std::string teamName;
    std::uint32_t cardId = 0, epLevel = 0;
    bool isKira = false;
    bool usesItem = false;                                 // in this match, where the mode has items
};
using Members = std::map<std::uint32_t, Member>;           // by place in the formation, from 1 on

// As the last answer about the mode's room tells them.
template <typename RoomWork> Members MembersOf(const RoomWork& room) {
    Members members;
    for (const auto told : room.Polling().Exists() ? room.Polling().PosAssignedUsers() : room.GetRoomInfo().PosAssignedUsers()) {
        Member& member = members[told.PosNum()] = {told.UserId(), std::string(told.TeamName()), told.CardId(), told.EpLevel(), told.IsKira()};
        if constexpr (requires { told.IsEnabledChanceItem(); }) member.usesItem = told.IsEnabledChanceItem();
    }
    return members;
}

// FAILED: the player has been told already.
enum class Answered { YES, NO, FAILED };

// What a member asks for in the lobby. Without a card he keeps the one he has.
struct Wish {
    std::uint64_t userCardId = 0;
    std::uint32_t place = 0;
    bool isReady = false;
};
struct Told {
    Qm::Net::CommandResult reply;
    bool isRefused = false;                                // the wish
    bool isLost = false;                                   // the room
};

struct Title { const char *title, *message; };             // ids of texts

struct Mode {
    Way& way;
    BroughtCard& (*brought)();                             // in the settings, and back to them
    void (*keepBrought)(BroughtCard card);
    std::uint32_t (*formation)();                          // today's
    std::uint32_t (*cost)();                               // in BP
    std::uint32_t (*interval)();                           // between two questions in the lobby, in seconds

    Answer<Answered> (*goIn)(std::uint64_t userCardId);    // makes the room, or enters it; its way is complete then
    Answer<Answered> (*look)(std::string code);            // NO: it's over
    Answer<Told> (*ask)(std::string code, Wish wish);
    Answer<Qm::Net::CommandResult> (*leave)(std::string code);
    Members (*members)();                                  // as the last answer tells them
    bool (*isComplete)();                                  // it goes on to the match

    const char *lobby, *rooms, *team;                      // scenes
    std::string (*top)();                                  // where hosts go back to; it begins at its first page

    Title cantMake, cantEnter, gone;                       // the ways in
    Title isLeft[2], isLost[2];                            // for guests, for hosts
    std::string chatPrefix;                                // of the lobby's room in the chat service; empty: it has none
    CSDEF::MATCH::TYPE match;
    bool takesLateWishes = false;                          // cards that were chosen before the kick-off are sent before it
};

// ---- The card that is brought --------------------------------------------------------------------------------------

bool IsValidUserCardId(std::uint64_t userCardId);          // the player still has it

// The one from last time; else the captain of the first deck, or the first of its cards that there is. 0: none at all.
std::uint64_t LoadCurrenUserCardId(const Mode& mode);

}    // namespace TeamRooms
