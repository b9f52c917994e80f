// The maker's account service. The player signs in on its page, which leads back into the game with a code.
#pragma once

#include "client/common/WebAddresses.h"

namespace OrvaneId {

using Constants::OrvaneId::EntryState;

void OpenPage(EntryState state);

// The address that brings the player back, if that happens within these seconds, not counting those on the page. From
// then on it's forgotten.
Answer<std::string> WaitForReturn(double seconds);

// Opens the page and waits for the code; empty if the player came back without one. A code counts only while somebody
// waits for it here.
Answer<std::string> AskForCode(EntryState state);

// The code in an address that the service leads back with; empty if it is another one.
std::string CodeOf(const std::string& launchUrl);

}    // namespace OrvaneId
