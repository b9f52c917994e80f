#pragma once

#include "client/Client.h"

// Of several buttons that are touched at once only the first one acts.
class TapGuard {
    double _seconds, _free = 0;

public:
    explicit TapGuard(double seconds = 0.2) : _seconds(seconds) {}

    bool Take() {
        if (World::Time() < _free) return false;
        _free = World::Time() + _seconds;
        return true;
    }
};
