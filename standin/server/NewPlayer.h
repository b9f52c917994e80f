#pragma once

#include "engine/text/DateTime.h"
#include "standin/server/Value.h"

namespace standin {

// The work data that every player starts with: 30 cards, a deck of the first 18 of them, some money and items.
Data NewPlayer(int number, engine::DateTime now);

}    // namespace standin
