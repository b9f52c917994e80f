/*
 * Takes the opponent's deck from another mode if one is found, otherwise builds it from the
 * match's start info. The deck then replaces everything in the store of edited decks, and its
 * parameters are worked out last.
 */
#include "client/formation/OpponentDeck.h"

#include "client/deck/OtherDecks.h"
#include "client/match/MatchFormationManager.h"
#include "client/match/setup/StartInfo.h"

using namespace FormationDataManager;

namespace {

DeckData deckOf(const MatchDataManager::TeamInfo& team) {
    DeckData deck{.ClubId = MatchFormationManager::GetNowSelectedClubId(), .FormationId = MatchFormationManager::GetNowSelectedFormationId(),
                  .DeckUserCardIds = LocalCardData::PlacesOf(team.matchCardList.size()), .MatchPlan = {int(team.chPlanBtl), int(team.chPlanAgg)}};
    const std::size_t takers[] = {team.idxCP, team.idxFK, team.idxCK, team.idxPK};
    // The takers are positions in the card list. One that lies outside it leaves its role at the
    // default.
    for (std::size_t role = 0; role < deck.MatchRole.size(); ++role)
        if (takers[role] < deck.DeckUserCardIds.size()) deck.MatchRole[role] = deck.DeckUserCardIds[takers[role]];
    return deck;
}

}    // namespace

OpponentDeck LookAtOpponent() {
    using namespace MatchFormationManager;
    // The comparison serves as the index: 1 for the away side, otherwise 0.
    const auto& team = MatchDataManager::startInfo.teamInfo[side == CSDEF::TEAM::SIDE::AWAY];
    const auto other = FindOtherDeck(GetLocalCardDataInfo().dataType);
    OpponentDeck shown{.deck = other ? other->deck : deckOf(team)};
    DeckData& deck = shown.deck;
    deck.DeckId = OpponentDeck::DECK_ID;
    // A shorter list is filled up with 0, which stands for an empty place.
    deck.DeckUserCardIds.resize(DECK_PLACES);
    std::ranges::replace_if(deck.DeckUserCardIds, [](auto id) { return !LocalCardData::Cards().contains(id); }, 0);    // a card that hasn't come with it

    Store& store = GetStore();
    // The store gets a copy, so the deck must be complete by now. GetDeckParam below is given only
    // the id, so this has to come first.
    store.AllDeckData = {{deck.DeckId, deck}};
    store.AllFormationMasteryLevel.clear();
    if (const auto levels = GetTFormationMasteryLevels()) store.AllFormationMasteryLevel[deck.FormationId] = *levels;
    shown.param = other ? GetDeckParam(deck.DeckId, false) : GetDeckParam(team);
    if (!other) shown.param.emblemId = deck.ClubId;
    return shown;
}
