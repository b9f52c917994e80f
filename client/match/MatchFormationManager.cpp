#include "client/match/MatchFormationManager.h"

#include "client/common/cards/UserDeck.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/RivalMatch.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Tm2.h"
#include "client/workdata/nodes/User.h"

namespace MatchFormationManager {

using CSDEF::DECK::CAT;
using CSDEF::DECK::ID;
using Qm::WorkData::Work;

namespace {

constexpr std::uint32_t FIRST = std::uint32_t(ID::NORMAL_1), TOURNAMENT = std::uint32_t(ID::EVENT_PRAVEL);

bool hasDeck(std::uint32_t deckId, CAT category) {
    for (auto deck : Work::User().Decks()) if (deck.DeckId() == deckId && deck.DeckCat() == category) return true;
    return false;
}

}    // namespace

void Init() { SetInfo({}, {}, false); }

void SetInfo(CSDEF::MATCH::TYPE type, CSDEF::TEAM::SIDE shown, bool isOwn) {
    matchType = type;
    side = shown;
    canEdit = isOwn;
}

bool IsEventDeck(std::uint32_t deckId) {
    if (!IsMatch()) return hasDeck(deckId, CAT::EVENT);
    const auto rival = Work::Mode().RivalMatch();
    return IsEventMatch() && rival.Exists() && rival.DeckId() == deckId;
}

bool IsPravelDeck(std::uint32_t deckId) { return IsPravelMatch() && hasDeck(deckId, CAT::EVENT_P); }

std::uint32_t GetEventDeckId() {
    if (IsPravelMatch()) return TOURNAMENT;
    return IsEventMatch() && Work::Mode().RivalMatch().Exists() ? Work::Mode().RivalMatch().DeckId() : FIRST;
}

std::uint32_t GetFirstEventDeckId() {
    const std::uint32_t current = Work::User().CurrentDeckId();
    if (IsPravelMatch() && Work::Mode().Tm2().Exists()) {
        std::uint32_t lowest = 0;
        for (auto deck : Work::User().Decks())
            if (deck.DeckCat() == CAT::EVENT_P && (!lowest || deck.DeckId() < lowest)) lowest = deck.DeckId();
        return lowest ? lowest : current;
    }
    return IsEventMatch() && Work::Mode().RivalMatch().Exists() ? Work::Mode().RivalMatch().DeckId() : current;
}

std::uint32_t GetNowSelectedDeckId() { return canEdit ? Qm::UserDeck::GetMatchDefaultDeckId(matchType) : FIRST; }
void SetDeckId(std::uint32_t deckId) { Qm::UserDeck::SaveMatchDefaultDeckId(matchType, deckId); }

int CountDecks(CAT category) {
    int count = 0;
    for (auto deck : Work::User().Decks()) count += deck.DeckCat() == category;
    return count;
}

int GetEnableDecksCount() { return canEdit ? CountDecks(CAT::NORMAL) : 1; }

}    // namespace MatchFormationManager
