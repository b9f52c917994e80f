// For tools that need the player's account: signs in, fetches all that he has, and sets the clock, as the title does.
#pragma once

#include "client/Client.h"

namespace tools {

struct SignedIn {
    bool isIn = false;                                 // all of it has succeeded; otherwise the player has been told why not
    bool isSuspended = false;                          // something that he began waits to be gone on with
    explicit operator bool() const { return isIn; }
};

bool IsSignedIn();
Answer<SignedIn> SignIn();                             // anew, even if somebody is
Answer<bool> EnsureSignedIn();                         // sends nothing if somebody is

}    // namespace tools
