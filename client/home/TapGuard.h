#pragma once

#include "client/Client.h"

// Of several buttons that are touched at once only the first one acts.
class TapGuard {
    double _free = 0;

public:
    bool Take() {
        constexpr double SECONDS = 0.2;
        if (World::Time() < _free) return false;
        _free = World::Time() + SECONDS;
        return true;
    }
};
