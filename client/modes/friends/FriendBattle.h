// What other screens need of battles between friends.
#pragma once

#include "client/Client.h"

namespace FBDataManager {

inline bool IsFollowMatch = false;    // against somebody whom the player follows
inline std::uint64_t followUserId = 0;
inline bool IsMatchWorkLoad = false;  // that match has its teams already; the screens of the battles begin anew
inline std::string InviteCode;    // to the room that the player was invited to; never logged

// Takes the code that a link brought along, unless another one is still held.
void SetInviteCode();

// Where a player goes who was on the way to that screen: an invitation comes first. Rooms are not there yet.
inline Answer<std::string> CheckInviteCode(std::string scene) {
    SetInviteCode();                                   // of the link that has started the game
    co_return scene;
}

}    // namespace FBDataManager
