// What players begin with. Each file of commands tells what is needed there:
//
//     void begin(const Owner& player, bool isRich) { if (isRich) Give(player, {CATE::SCRATCH_CARD, 1}); }
//
//     const Beginning SCRATCH_CARDS(begin);
//
// User, cards and decks are there by then. The order of all others is open.
#pragma once

#include "standin/server/Accounts.h"
#include "standin/server/Command.h"

namespace standin {

struct Beginning {
    explicit Beginning(void (*begin)(const Owner& player, bool isRich));
};

// With 30 cards, a deck of the first 18 of them, some money and items. The rich, whom visits of later screens begin with,
// have 60 cards, two decks that share none, the same again for the leagues, and plenty of all that can be owned.
Player NewPlayer(int number, engine::DateTime now, bool isRich = false);

// At each sign-in: those that the tables didn't have before.
void OfferDraws(const Owner& player);
void BeginNewMissions(const Owner& player);

std::string PlayerId(int number);    // "100-000-001"

void OpenRoad(const Owner& player);  // with opponents for the player's club; anew once that is chosen

}    // namespace standin
