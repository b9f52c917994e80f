// What other screens need of battles between friends.
#pragma once

#include <string>

namespace FBDataManager {

inline std::string InviteCode;    // to the room that the player was invited to; never logged

// Takes the code that a link brought along, unless another one is still held.
void SetInviteCode();

}    // namespace FBDataManager
