// The player's decks while they are edited. The screen fills the copies from the server's decks, changes them as the player
// does, sends one when it is saved, and clears all when it ends.
#pragma once

#include "client/deck/LocalCardData.h"
#include "client/workdata/enums/Deck.h"
#include "engine/text/DateTime.h"

namespace FormationDataManager {

constexpr std::size_t DECK_PLACES = 18, STARTERS = 11;
constexpr std::uint32_t RADAR_CHART_MAX_BASE = 2500, TEAM_RADAR_CHART_MAX_BASE = 45000;    // full radar charts: of a card, of a deck

ENUM(PLAN, CHANGE, ACTIVE)                         // when to change players, and how active to play

// The copy of a deck.
struct DeckData {
    static constexpr int NO_PLAN = 5;

    std::uint32_t DeckId = 0, ClubId = 0, FormationId = 0;
    std::vector<std::uint64_t> DeckUserCardIds = std::vector<std::uint64_t>(DECK_PLACES);
    std::array<std::uint64_t, 4> MatchRole{};      // user card ids: captain, free kicks, corners, penalties
    std::array<int, 2> MatchPlan{NO_PLAN, NO_PLAN};

    static DeckData Of(const Qm::WorkData::Common::DeckWork& deck);
    void SetRoles(const auto& work);               // and the plan, as a deck or a team of a match has them
    Qm::WorkData::Common::DeckWork WorkDeckData() const;    // as the server knows it
    bool operator==(const DeckData&) const = default;
};

// It counts places from 1 on; 0 is nobody.
void DeckData::SetRoles(const auto& work) {
    const std::size_t takers[] = {work.CpPosIndex(), work.FkPosIndex(), work.CkPosIndex(), work.PkPosIndex()};
    for (std::size_t role = 0; role < MatchRole.size(); ++role)
        if (takers[role] && takers[role] <= DeckUserCardIds.size()) MatchRole[role] = DeckUserCardIds[takers[role] - 1];
    MatchPlan = {int(work.ChPlanBtl()), int(work.ChPlanAgg())};
}

struct Store {
    std::map<std::uint32_t, DeckData> AllDeckData;                                  // by deck id
    std::map<std::uint32_t, std::vector<std::uint32_t>> AllFormationMasteryLevel;   // by formation id
    std::uint32_t NowSelectDeckId = 0, NowSelectCopyDeckId = 0;
};
Store& GetStore();                                 // at first the current deck is selected
void clearAllStaticData();

// What other screens want the formation screen to open with, until it does.
inline bool IsShowL2First = false;                 // the deck of the special league
inline std::uint32_t ShowFirstDeckId = 0;

std::vector<std::uint64_t> CardsOf(const Qm::WorkData::Common::DeckWork& deck);    // of the player; 0 is nobody, and a card that is gone

// With bUserWork as the server knows the deck; otherwise what is given, and for 0 what the copy says.
std::uint32_t getFormationId(std::uint32_t deckId, bool bUserWork, std::uint32_t formationId);
std::uint32_t getDeckEmblemId(std::uint32_t deckId, bool bUserWork, std::uint32_t emblemId);
int getMatchPlan(std::uint32_t deckId, PLAN kind);

std::map<CSDEF::CARD::ROLE4, std::uint32_t> getFormationSystem(std::uint32_t formationId);    // 4-4-2 and the keeper
std::map<std::uint32_t, DateTime> GetHaveFormationDates();    // since when the player has them; those of everybody have no date
bool OwnFormation(std::uint32_t formationId);
int GetDecksCount();                               // that the formation screen shows

}    // namespace FormationDataManager
