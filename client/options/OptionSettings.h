// The player's settings. The server keeps all 24 of them, and gets all with each change; the device has a copy of those that it
// needs itself.
#pragma once

#include "client/net/commands/User.h"

namespace Options {

// Sends what there is, as the caller has changed it. False if it failed: the player has been told.
Answer<bool> Send(std::function<void(Qm::Net::User::SetOption&)> change);

}    // namespace Options
