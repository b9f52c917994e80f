// The rules of editing a deck: what moves do to its takers, what it still lacks, and whether it differs from the saved one.
#pragma once

#include "client/deck/AutoFormation.h"
#include "client/deck/FormationDataManager.h"
#include "client/net/commands/User.h"

namespace DeckEditing {

using FormationDataManager::DeckData;

// Whoever leaves the eleven is no captain and takes nothing any more.
DeckData Place(DeckData deck, std::uint64_t userCardId, int posNumber);        // a reserve
DeckData Exchange(DeckData deck, int posNumber, int otherPosNumber);
DeckData Copy(DeckData source, std::uint32_t deckId);                          // onto another deck, which may have a club of its own
DeckData Fill(DeckData deck, const FormationDataManager::AutoDeck& filled);

int PlaceOf(const DeckData& deck, std::uint64_t userCardId);                   // where it stands; 0: nowhere
int PlaceOfSamePlayer(const DeckData& deck, std::uint64_t userCardId);         // where another card of that player stands

// Why it can't be saved, as the save button says it; empty if nothing is missing.
std::string WhatIsMissing(const DeckData& deck);
std::string WhyNotToLeave(const DeckData& deck);   // the same as a question, and also for too many from overseas
bool checkGlobalPlayer(const DeckData& deck);      // not too many from overseas
bool checkChangeDeck(const DeckData& deck);        // it isn't as the server knows it

Qm::Net::User::SetDeck RequestOf(const DeckData& deck);

}    // namespace DeckEditing
