// Small rules about the player's decks. They are numbered by CSDEF::DECK::ID.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Match.h"

namespace Qm::WorkData::User { struct UserWork; }

namespace Qm::UserDeck {

bool CanUse(std::uint32_t deckId);                 // no place is empty; a deck that isn't known can be used

// The deck that each kind of match starts with is remembered on this device. One that can't be used gives way to the
// current one.
std::uint32_t GetMatchDefaultDeckId(CSDEF::MATCH::TYPE type);
void SaveMatchDefaultDeckId(CSDEF::MATCH::TYPE type, std::uint32_t deckId);

// Some decks play for a fixed club.
bool canChangeClub(std::uint32_t deckId);
std::uint32_t GetUnchangeableClubId(std::uint32_t deckId, const WorkData::User::UserWork& user);

bool isEventDeck(std::uint32_t deckId);
bool isPravelDeck(std::uint32_t deckId);           // of the league that mirrors the real one
std::uint32_t getPravelMatchClubId();              // that the player has joined it with
std::uint32_t getPravelDivision();

}    // namespace Qm::UserDeck
