#pragma once

#include "standin/server/Command.h"

namespace standin {

// For who comes for the first time on a day: balls, if enough of his supporters were there the day before.
void PaySupporterBonus(const Call& call);

}    // namespace standin
