// The rules of Zirizuz, and what its screens share. A set is three matches against one rival, each played with an event deck of its own.
// Two defeats lose it.
#pragma once

#include "client/common/events/EventCommon.h"
#include "client/workdata/enums/Rd.h"

namespace RDCommon {

using CSDEF::RD::LEVEL, CSDEF::RD::SETS_RESULT;

constexpr char BUNDLE_PATH[] = "qm/menu/match/rd/qm_menu_match_rd", BUNDLE_SUB_PATH[] = "qm/menu/match/rd/qm_menu_match_rd_sub",
               HELP_URL[] = "mode/rd/rd_top.php";

ENUM(TreasureBoxId, None = -1, Copper, Silber, Gold)

Routine SetBg();
EventCommon::Days GetEventDays();
inline EventCommon::State GetEventState() { return GetEventDays().Now(); }
Answer<bool> IsOnOrLeave();                        // before all that needs the matches to be on

// ---- The set -------------------------------------------------------------------------------------------------------

using Results = std::array<CSDEF::MATCH::RESULT, CSDEF::RD::MAX_ORDER_NUM>;

struct SetsScore {
    SETS_RESULT result{};                          // NONE: it's still open
    int wins = 0, losses = 0;                      // a draw is neither
};
SetsScore GetSetsResult(const Results& results);
int CountDecided(const Results& results);          // draws too

bool IsRivalTeamDetermined();                      // there is one under way
int GetNextMatchOrder();                           // which match of it is next, from 0 on; -1 once all three are decided, or without a set
int GetCurrectMatchIndex();                        // the same, but draws are played again
std::uint32_t GetConsumeGp();                      // that a match of it takes
std::string GetLevelText(LEVEL level);

// ---- Its decks -----------------------------------------------------------------------------------------------------

constexpr std::uint32_t FIRST_DECK = 8;

struct DeckInfo {
    std::uint32_t formationId = 0, cardId = 0;     // the captain's card
    bool isKira = false, isLocked = false;
};
std::optional<DeckInfo> GetDeckInfo(std::uint32_t deckId);             // none if it isn't an event deck with a captain

int ConvSeqNoFromEventDeckId(std::uint32_t deckId);                    // from 0 on; -1: it's none of the three
bool IsValidEventDeck(std::uint32_t deckId);                           // one of them that has players
std::string GetEventDeckName(std::uint32_t deckId);
std::vector<std::uint32_t> GetEventDeckIds();                          // as the player has them
bool IsDuplicationDeck(std::uint32_t deckId, std::uint32_t otherId);   // both have the same card
std::vector<std::uint32_t> GetDuplicateEventDeckIds();                 // that share cards with another one

// ---- Treasure boxes ------------------------------------------------------------------------------------------------

constexpr CSDEF::REWARD::BOX KindOf(TreasureBoxId box) { return CSDEF::REWARD::BOX(int(box) + 1); }      // as rewards and pictures know it
std::string GetTreasureBoxName(TreasureBoxId box);
std::uint32_t GetTreasureBoxThreshold(TreasureBoxId box);              // it falls at each multiple of so many sets

struct NextBox {
    TreasureBoxId box = TreasureBoxId::None;
    std::uint32_t rest = 0;                        // sets
};
NextBox GetNextBox();

}    // namespace RDCommon
