// The bosses of the stadium events. Each is kept by who has met it, with all who have struck it; those of made-up users by the player who
// looks for one. Clients see in "Battles" what is theirs, and hear of others by invitations.
#pragma once

#include "client/workdata/enums/Match.h"
#include "client/workdata/enums/Rs2.h"
#include "standin/server/Purse.h"

namespace engine { class Random; }

namespace standin::Stadium {

struct Edition {
    const char *Event, *Node;                      // in the calendar; below Mode
    CSDEF::MATCH::TYPE Type{};
    CATE Items{};                                  // boss items, and tickets for invitations
    int Kinds = 0;                                 // of bosses, and of the boxes that they leave
    bool Invites = false;
};
inline constexpr Edition FIRST{"rs", "Rs", CSDEF::MATCH::TYPE::RISING_STADIUM, CATE::RS, 3, false},
                  SECOND{"rs2", "Rs2", CSDEF::MATCH::TYPE::RISING_STADIUM2, CATE::RS2, 4, true};

enum Kind { NONE, NORMAL, MEGA, GIGA, FRIEND };    // also the box that each leaves
struct KindRules {
    std::int64_t Strength = 0, Rate = 1;           // what it takes to beat it, what it makes of each strike
    std::int64_t Gauge = 0;                        // cells that it fills
    int Hours = 0;
};
constexpr KindRules KINDS[] = {{}, {1, 1, 3, 3}, {6, 2, 2, 5}, {16, 4, 1, 8}, {12, 3, 0, 4}};
constexpr int MOST_BOSSES = 4, MOST_JOINED = 2;    // at a time, and one of FRIEND

Value NotesOf(const Owner& player, const Edition& edition);

// A boss by its id, by which others are invited to it, too. Made-up users strike along.
Value Find(const Call& call, const Edition& edition, std::uint64_t id);
Data::Table Seen(const Value& boss);               // as clients know it
std::uint64_t OwnerOf(const Value& boss);
bool IsBeaten(const Value& boss);
bool IsOn(const Value& boss, engine::DateTime now);
std::int64_t PlaceAmong(const Value& boss, std::uint64_t user);    // of all who have struck it

bool HasRoomFor(const Call& call, const Edition& edition, Kind kind);

// A new one, listed among those that the player hears of. False if there is no room for it.
bool Meet(const Call& call, const Edition& edition, Kind kind, bool isFromGauge, engine::Random& random, const Value& met);
bool MayStrike(const Call& call, const Edition& edition, const Value& boss);
void Hit(const Call& call, const Edition& edition, const Value& boss, std::uint64_t user, std::int64_t damage);
void GiveUp(const Call& call, const Edition& edition, const Value& boss);
void Leave(const Call& call, const Edition& edition, const Value& boss);    // it isn't the player's to see any more
void Forget(const Call& call, const Edition& edition);                      // those whose time is over

void Invite(const Call& call, const Edition& edition, const Value& boss, bool isForAll);
std::vector<std::uint64_t> Joined(const Call& call, const Edition& edition);                       // of others, where the player has struck
std::vector<std::uint64_t> Invitations(const Call& call, const Edition& edition, bool isFromAll);  // else of those whom the player supports

}    // namespace standin::Stadium
