// The deck of somebody else that the formation screen shows, whichever mode has brought it.
#pragma once

#include "client/deck/DeckParam.h"
#include "client/deck/FormationDataManager.h"

struct OpponentDeck {
    static constexpr std::uint32_t DECK_ID = 1;        // that it stands under among the edited decks

    FormationDataManager::DeckData deck;
    FormationDataManager::DeckParam param;
};

// Puts the deck among the edited ones, too. Its cards have to be there.
OpponentDeck LookAtOpponent();
