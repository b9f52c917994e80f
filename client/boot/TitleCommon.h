// What the title knows of the player who is in the game.
#pragma once

#include "engine/text/DateTime.h"

namespace TitleCommon {

inline std::string PlayerId;                       // empty while the device has no account
inline engine::DateTime LoginTime;                 // in Japan, of the last start of the game
inline bool IsSyncTimeFinished = false;            // the clock is the server's; only then does a new day restart the client

}    // namespace TitleCommon
