// Where the screens around a match and its display hear of one another.
#pragma once

#include "client/Client.h"

namespace MatchScene {

struct EventManager {
    static inline Event<> OnStampOpened, OnStampClosed;    // the list of stamps is asked for, or has to go
    static inline Event<std::uint32_t> OnStampTapped;      // one is chosen in it
};

}    // namespace MatchScene
