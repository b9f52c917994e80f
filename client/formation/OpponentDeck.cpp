#include "client/formation/OpponentDeck.h"

#include "client/deck/OtherDecks.h"
#include "client/match/MatchFormationManager.h"
#include "client/match/setup/StartInfo.h"

using namespace FormationDataManager;
using enum CSDEF::MATCH::TYPE;

OpponentDeck LookAtOpponent() {
    using namespace MatchFormationManager;
    OpponentDeck shown{.deck = {.DeckId = OpponentDeck::DECK_ID, .ClubId = GetNowSelectedClubId(), .FormationId = GetNowSelectedFormationId()}};
    DeckData& deck = shown.deck;
    const auto& team = MatchDataManager::startInfo.teamInfo[side == CSDEF::TEAM::SIDE::AWAY];
    const bool isWholeDeck = matchType == LEAGUE || matchType == PRAVEL;
    if (isWholeDeck) {
        const auto work = matchType == LEAGUE ? LeagueDataManager::OtherUserDeckWork.Deck() : PravelDataManager::MatchUserDeckWork.Deck();
        const auto cards = work.GetPosUserCardIds();
        deck.DeckUserCardIds = {cards.begin(), cards.end()};
        deck.SetRoles(work);
    } else if (matchType == ZIRIZUZ) {
        const auto work = RDFormationData::MatchTeamWork();
        deck.DeckUserCardIds = LocalCardData::PlacesOf(work.Cards().Count());
        deck.SetRoles(work);
    } else {
        deck.DeckUserCardIds = LocalCardData::PlacesOf(team.matchCardList.size());
        deck.MatchPlan = {int(team.chPlanBtl), int(team.chPlanAgg)};
        const std::size_t takers[] = {team.idxCP, team.idxFK, team.idxCK, team.idxPK};
        for (std::size_t role = 0; role < deck.MatchRole.size(); ++role)
            if (takers[role] < deck.DeckUserCardIds.size()) deck.MatchRole[role] = deck.DeckUserCardIds[takers[role]];
    }

    deck.DeckUserCardIds.resize(DECK_PLACES);

    Store& store = GetStore();
    store.AllDeckData = {{deck.DeckId, deck}};
    store.AllFormationMasteryLevel.clear();
    if (const auto levels = GetTFormationMasteryLevels()) store.AllFormationMasteryLevel[deck.FormationId] = *levels;
    shown.param = isWholeDeck || matchType == ZIRIZUZ ? GetDeckParam(deck.DeckId, false) : GetDeckParam(team);
    if (matchType == FRIEND) shown.param.emblemId = deck.ClubId;
    return shown;
}
