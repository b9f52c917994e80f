// What a draw costs next time and what it promises, from the tables and from how often the player has drawn.
#pragma once

#include "client/Client.h"
#include "engine/text/DateTime.h"

namespace gacha {

std::uint32_t PriceOf(std::uint32_t gachaId);          // in balls, with the discount of the first times
std::string ConditionOf(std::uint32_t gachaId);        // what the next draw guarantees and brings besides, in lines

struct CountValue {
    int number = 0;                                    // above 0: the step; below: how many draws are left; 0: nothing to say
    bool isOver = false;                               // past the last step
};
CountValue CountOf(std::uint32_t gachaId);

std::string LimitText(DateTime end);                   // a time in Japan, told in that of the device

}    // namespace gacha
