// Coins of the modes for goods, and how often players have exchanged them this day, week and month.
#pragma once

#include "standin/content/Rows.h"
#include "standin/server/Command.h"

namespace standin {

// Counts begin anew when their time is over. Players hear of it with the data of their home screen, as stores hide what can't be
// had any more.
void RenewExchanges(const Owner& player);

// What the command asks for, and how many times: it is counted, and its coins are gone.
struct Exchange {
    content::Rows item;                            // of MasterCoinStoreItem
    std::int64_t count;
};
Exchange PayExchange(Call& call);

}    // namespace standin
