// A deck has the eleven at places from 1 on, and then the bench.
#pragma once

#include "standin/server/Command.h"
#include "standin/server/Tables.h"

#include <functional>

namespace standin {

constexpr int DECK_PLACES = 18;

std::string CardAt(auto place) { return "Pos" + std::to_string(place) + "UserCardId"; }    // the field of a deck that has the card there

bool HasCard(const Value& deck, std::uint64_t userCardId);
bool HasGap(const Owner& player, std::uint64_t deck);
void FillDeck(const Owner& player, std::uint64_t deck);    // with the team that he plays with now

content::Rows CardRowAt(const Owner& player, std::uint64_t deck, int place);    // of MasterCard

// The best of his cards that may play there instead, for the same position. Its player isn't in the deck yet, nor are as many of its series as
// a deck may have. 0: there is none.
std::uint64_t FindSubstitute(const Owner& player, std::uint64_t deck, int place, const std::function<bool(const content::Rows&)>& mayPlay);

// Nobody changes a deck as long as it has a reason why not: the id of a text.
void LockDeck(const Owner& player, std::uint64_t deck, const std::string& reason);

// Decks tell what their formations have learnt, or clients would hold them for weaker than they are.
void TellFormations(const Owner& player);

}    // namespace standin
