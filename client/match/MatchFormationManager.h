// For which match the formation screen was opened, and whose team it shows. Outside of matches it shows the player's decks.
#pragma once

#include "client/deck/LocalCardData.h"
#include "client/workdata/enums/Match.h"
#include "client/workdata/enums/Team.h"

namespace MatchFormationManager {

inline CSDEF::MATCH::TYPE matchType{};
inline CSDEF::TEAM::SIDE side{};
inline bool canEdit = false;                       // it is the player's own team

void Init();
void SetInfo(CSDEF::MATCH::TYPE matchType, CSDEF::TEAM::SIDE side, bool canEdit);

inline bool IsMatch() { return matchType != CSDEF::MATCH::TYPE::NONE; }
bool IsEventMatch();                               // for the event of the rivals, with its deck
bool IsPravelMatch();                              // of the tournament

bool IsEventDeck(std::uint32_t deckId);
bool IsPravelDeck(std::uint32_t deckId);
std::uint32_t GetEventDeckId();
std::uint32_t GetFirstEventDeckId();               // that the screen opens with
std::uint32_t GetNowSelectedDeckId();
void SetDeckId(std::uint32_t deckId);              // that matches of this type start with from now on

// The team that is shown: the player's own deck, or that of somebody else as its mode has brought it.
struct LocalCardDataInfo {
    LocalCardData::DATA_TYPE dataType{};
    std::uint32_t deckIdNpc = 0;
};
LocalCardDataInfo GetLocalCardDataInfo();
Qm::WorkData::Common::CardWork GetCardWork(std::uint64_t key);
std::uint32_t GetNowSelectedClubId();
std::uint32_t GetNowSelectedFormationId();
std::optional<std::vector<std::uint32_t>> GetTFormationMasteryLevels();

std::string GetSceneNameBack();                    // from where the screen was opened

// How many of the player's decks the screen offers.
int CountDecks(CSDEF::DECK::CAT category);
int GetEnableDecksCount();

}    // namespace MatchFormationManager
