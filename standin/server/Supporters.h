#pragma once

#include "standin/server/Command.h"

namespace standin {

// Somebody as this player sees him: whether one supports the other is told, too.
Data::Table SeenUser(const Call& call, std::uint64_t id);

// The same of somebody who is there now: he has just played with the player, or waits for him. All lists say so from now on.
Data::Table MetUser(const Call& call, std::uint64_t id);

// For who comes for the first time on a day: balls, if enough of his supporters were there the day before.
void PaySupporterBonus(const Call& call);

}    // namespace standin
