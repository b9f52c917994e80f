// The maker's account service. The player signs in on its page, which leads back into the game with a code.
#pragma once

#include "client/common/WebAddresses.h"

namespace OrvaneId {

using Constants::OrvaneId::EntryState;

// Opens the page and waits for the code; empty if the player came back without one. A code counts only while somebody
// waits for it here.
Answer<std::string> AskForCode(EntryState state);

// The code in an address that the service leads back with; empty if it is another one.
std::string CodeOf(const std::string& launchUrl);

}    // namespace OrvaneId
