/*
 * Holds the single Store of deck copies and answers questions about decks and formations from it,
 * from the server's work data or from the master tables. The store is made at the first GetStore
 * and dropped by clearAllStaticData, so references into it must not be kept beyond that. bUserWork
 * picks the source: the server's deck if set, otherwise the value given or the copy.
 */
#include "client/deck/FormationDataManager.h"

#include "client/common/cards/CardRole.h"
#include "client/framework/StartingOver.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Formation.h"
#include "client/match/MatchFormationManager.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/User.h"

namespace FormationDataManager {

using CSDEF::CARD::ROLE4;
using Qm::MasterData;
using Qm::WorkData::Work;
using Qm::WorkData::Common::DeckWork;

DeckData DeckData::Of(const DeckWork& deck) {
    DeckData data{.DeckId = deck.DeckId(), .ClubId = ExDeckWork::GetClubId(deck, Work::User()),
                  .FormationId = ExDeckWork::GetFormationId(deck), .DeckUserCardIds = CardsOf(deck)};
    // Comes after the cards are in, because roles are looked up by place among them: a captain at
    // place 3 becomes the card id at index 2.
    data.SetRoles(deck);
    return data;
}

DeckWork DeckData::WorkDeckData() const { return Work::User().Decks()[DeckId]; }

namespace {

std::optional<Store> store;

// These two live outside the store, so clearAllStaticData leaves them alone; starting over resets
// them.
[[maybe_unused]] const bool JOINED = Qm::StartingOver::Join(Qm::StartingOver::HELD, [] { IsShowL2First = false, ShowFirstDeckId = 0; });

}    // namespace

Store& GetStore() {
    // The current deck is read only here; a later change of it doesn't reach a store that exists.
    if (!store) store = Store{.NowSelectDeckId = Work::User().CurrentDeckId()};
    return *store;
}

void clearAllStaticData() { store.reset(); }

std::vector<std::uint64_t> CardsOf(const DeckWork& deck) {
    const auto ids = deck.GetPosUserCardIds();
    std::vector<std::uint64_t> cards(ids.begin(), ids.end());
    // Cards that are gone become 0 and aren't erased, so the others keep their places: {7, 9, 12}
    // without card 9 is {7, 0, 12}.
    std::ranges::replace_if(cards, [](auto id) { return !Work::User().Cards().ContainsKey(id); }, 0);
    return cards;
}

std::uint32_t getFormationId(std::uint32_t deckId, bool bUserWork, std::uint32_t formationId) {
    if (bUserWork) return ExDeckWork::GetFormationId(Work::User().Decks()[deckId]);
    // Throws if no formation is given and the deck has no copy.
    return formationId ? formationId : GetStore().AllDeckData.at(deckId).FormationId;
}

std::uint32_t getDeckEmblemId(std::uint32_t deckId, bool bUserWork, std::uint32_t emblemId) {
    if (bUserWork) return ExDeckWork::GetClubId(Work::User().Decks()[deckId], Work::User());
    const auto& decks = GetStore().AllDeckData;
    const auto copy = decks.find(deckId);
    // A given club wins over the copy's. Without either the result is 0, where getFormationId
    // would throw.
    return emblemId || copy == decks.end() ? emblemId : copy->second.ClubId;    // a team of a match may have no club
}

int getMatchPlan(std::uint32_t deckId, PLAN kind) {
    const auto found = GetStore().AllDeckData.find(deckId);
    return found == GetStore().AllDeckData.end() ? DeckData::NO_PLAN : found->second.MatchPlan.at(std::size_t(kind));
}

std::map<ROLE4, std::uint32_t> getFormationSystem(std::uint32_t formationId) {
    // All four roles start with an entry, so a formation without forwards still yields FW 0.
    // Positions that map to none of them aren't counted.
    std::map<ROLE4, std::uint32_t> system{{ROLE4::GK, 0}, {ROLE4::DF, 0}, {ROLE4::MF, 0}, {ROLE4::FW, 0}};
    for (const auto role : MasterData::Formation[formationId].GetPosRoles())
        if (const auto found = system.find(Qm::CardUtil::TransRoleToRole4(role)); found != system.end()) ++found->second;
    return system;
}

std::map<std::uint32_t, DateTime> GetHaveFormationDates() {
    std::map<std::uint32_t, DateTime> dates;
    for (auto formation : MasterData::Formation)
        if (formation.HasInitially()) dates[std::uint32_t(formation.Id())] = {};
    const auto user = Work::User();
    if (user.Formations().Exists()) {
        // emplace keeps what is there, so a formation that everybody has stays without a date even
        // if the player's list dates it.
        for (auto own : user.Formations()) if (!own.IsDeleted()) dates.emplace(own.FormationId(), own.CreatedDt());
    } else {
        for (auto own : user.FormationIds()) if (!own.IsDeleted()) dates.emplace(own.Id(), DateTime());
    }
    return dates;
}

bool OwnFormation(std::uint32_t formationId) {
    // A formation that the master data doesn't know is not owned, even if the player's list names
    // it.
    return MasterData::Formation[formationId].Exists() && GetHaveFormationDates().contains(formationId);
}

// Event matches count just the decks of their own category, other matches the enabled ones;
// outside matches every deck counts.
int GetDecksCount() {
    using namespace MatchFormationManager;
    if (IsEventMatch()) return CountDecks(CSDEF::DECK::CAT::EVENT);
    if (IsPravelMatch()) return CountDecks(CSDEF::DECK::CAT::EVENT_P);
    return IsMatch() ? GetEnableDecksCount() : int(Work::User().Decks().Count());
}

}    // namespace FormationDataManager
