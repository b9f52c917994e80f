// How often players have exchanged their coins for something this day, week and month.
#pragma once

#include "standin/server/Command.h"

namespace standin {

// Counts begin anew when their time is over. Players hear of it with the data of their home screen, as stores hide what can't be
// had any more.
void RenewExchanges(const Owner& player);

}    // namespace standin
