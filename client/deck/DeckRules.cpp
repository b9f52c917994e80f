/*
 * Answers questions about the player's decks from the work data: which values a card plays with,
 * whether it meets a deck's conditions, and which cards other decks hold back. Nothing is kept
 * between calls, so the answers follow the decks as the server knows them, not the copies being
 * edited. checkRegulation rests on IsSatisfied, which in turn searches the other decks through
 * GetNoSameCardDeckIds and CheckSameCardContainsDeck.
 */
#include "client/deck/DeckRules.h"

#include "client/common/cards/CardFilter.h"
#include "client/common/cards/Nationality.h"
#include "client/common/cards/OwnCard.h"
#include "client/common/cards/UserDeck.h"
#include "client/master/tables/Card.h"
#include "client/modes/rival/RivalMatch.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/RivalMatch.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"

namespace FormationDataManager {

using enum CSDEF::CARD::CORRECT_MODE;
using Qm::WorkData::Work;

// USE puts the deck's values in force whether or not the condition is met, DISUSE never does, and
// the two NECESSARY modes do so only while the condition isn't met. Deck id 0, an unknown deck or
// a card without an entry for it means the card's own values, so callers may index Corrects()
// after a true.
bool checkRegulation(const CardWork& card, std::uint32_t deckId) {
    if (!deckId || !Work::User().Decks().ContainsKey(deckId) || !card.Corrects().ContainsKey(deckId)) return false;
    const auto mode = card.Corrects()[deckId].Mode();
    return mode == USE || (mode != DISUSE && !IsSatisfied(card, deckId));
}

// Callers check that the card has an entry for the deck before they ask.
bool IsSatisfied(const CardWork& card, std::uint32_t deckId, bool isEnemy) {
    const auto correct = card.Corrects()[deckId];
    const auto mode = correct.Mode();
    if (mode == USE) return correct.IsSatisfied();
    if (isEnemy || (mode != NECESSARY_SATISFIED && mode != NECESSARY_UNSATISFIED)) return true;
    // NECESSARY_SATISFIED asks that the card is also in another deck that shares no cards,
    // NECESSARY_UNSATISFIED that it is in none. The deck itself is left out of the search, or its
    // own cards would be found there. A deck that can duplicate waives this part, but not the
    // server's flag.
    const bool isAsAsked = CheckSameCardContainsDeck(card.UserCardId(), GetNoSameCardDeckIds(deckId)) == (mode == NECESSARY_SATISFIED);
    return correct.IsSatisfied() && (isAsAsked || Work::User().Decks()[deckId].CanDuplicate());
}

std::vector<std::uint64_t> getRegOutPlayers(std::uint32_t deckId) {
    std::vector<std::uint64_t> out;
    for (const auto id : Work::User().Decks()[deckId].GetPosUserCardIds()) {
        const auto card = Qm::CardUtil::GetUserCard(id);
        if (card.Corrects().ContainsKey(deckId) && !IsSatisfied(card, deckId)) out.push_back(id);
    }
    return out;
}

bool checkSpCard(const CardWork& card, std::uint32_t deckId) {
    // An entry for the deck decides alone, even if it says no; the rival match is asked only
    // without one.
    if (deckId && card.Corrects().ContainsKey(deckId)) return card.Corrects()[deckId].IsSp();
    const auto rival = Work::Mode().RivalMatch();
    return rival.DeckId() == deckId && RivalMatchDataManager::GetEventState() == EventCommon::State::Event &&
           Qm::CardUtil::IsCorrespondingFilterTarget(card.CardId(), rival.ChallengeTodayType());
}

std::uint32_t getSpLeagueDeckId() {
    for (auto deck : Work::User().Decks())
        if (deck.DeckCat() == CSDEF::DECK::CAT::LEAGUE_2) return deck.DeckId();
    return 0;
}

std::vector<std::uint32_t> GetNoSameCardDeckIds(std::uint32_t exceptDeckId) {
    std::vector<std::uint32_t> ids;
    for (auto deck : Work::User().Decks())
        if (!deck.CanDuplicate() && deck.DeckId() != exceptDeckId) ids.push_back(deck.DeckId());
    return ids;
}

bool CheckSameCardContainsDeck(std::uint64_t userCardId, const std::vector<std::uint32_t>& deckIds) {
    // Id 0 is an empty place and would otherwise match every deck with a gap.
    return userCardId && std::ranges::any_of(deckIds, [&](auto id) {
        const auto cards = Work::User().Decks()[id].GetPosUserCardIds();
        return std::ranges::find(cards, userCardId) != cards.end();
    });
}

std::vector<std::uint64_t> getDuplicateExclusionCardList(std::uint32_t deckId) {
    std::vector<std::uint64_t> cards;
    const auto deck = Work::User().Decks()[deckId];
    if (!deck.Exists() || deck.CanDuplicate()) return cards;
    for (const auto other : GetNoSameCardDeckIds(deckId))
        for (const auto id : Work::User().Decks()[other].GetPosUserCardIds())
            if (id && std::ranges::find(cards, id) == cards.end()) cards.push_back(id);
    return cards;
}

// The caller hands the same count from card to card. It is raised before the check, so with 2
// counted so far the limit is tested against 3. Japanese cards and other decks leave it as it was.
bool isGlobalLimitOver(const Qm::MasterCard& card, std::uint32_t deckId, std::uint32_t& count) {
    using namespace Qm::CardUtil;
    if (!Qm::UserDeck::isPravelDeck(deckId) || getGlobalKind(card) == GlobalKind::JAPAN) return false;
    return !checkGlobalLimit(++count, 0, Qm::UserDeck::getPravelDivision());
}

}    // namespace FormationDataManager
