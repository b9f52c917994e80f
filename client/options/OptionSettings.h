// The player's settings. The server keeps them, and gets all with each change; the device has a copy of those that it needs
// itself. A new one is a parameter of SetOption and a key of OptionWork, by the same name.
#pragma once

#include "client/net/commands/User.h"

namespace Options {

// Sends what there is, as the caller has changed it. False if it failed: the player has been told.
Answer<bool> Send(std::function<void(Qm::Net::User::SetOption&)> change);

}    // namespace Options
