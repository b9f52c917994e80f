/*
 * Holds the rules for which deck a match starts with and which club a deck plays for. The default
 * deck comes from the list saved on the device and falls back to the current deck in the user's
 * data. The club of the Pravel deck comes from a separate user node, reached through pravelUser.
 */
#include "client/common/cards/UserDeck.h"

#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/enums/Deck.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Tm2.h"
#include "client/workdata/nodes/User.h"

namespace Qm::UserDeck {

using CSDEF::DECK::ID;
using CSDEF::MATCH::TYPE;
using WorkData::Work;

namespace {

auto pravelUser() {
    constexpr int PRAVEL_TM_ID = 2;
    return Work::Mode().Tm2().Taikais()[PRAVEL_TM_ID].User();
}

// Empty if nothing has been saved yet, or nothing for this kind of match.
std::optional<std::uint32_t> savedDeck(TYPE type) {
    const auto& list = LocalSaveData::LoadMatchDeckIdList();
    if (!list || !list->config.contains(type)) return std::nullopt;
    return list->config.at(type);
}

}    // namespace

bool CanUse(std::uint32_t deckId) {
    const auto deck = Work::User().Decks()[deckId];
    const auto cards = deck.GetPosUserCardIds();
    // A 0 among the card ids marks an empty place.
    return !deck.Exists() || std::ranges::find(cards, 0u) == cards.end();
}

std::uint32_t GetMatchDefaultDeckId(TYPE type) {
    const std::uint32_t current = Work::User().CurrentDeckId(), deck = savedDeck(type).value_or(current);
    if (CanUse(deck)) return deck;
    // Reading can therefore write: if the saved deck has gained a gap, the current one replaces it
    // on the device, and the next call starts from there.
    SaveMatchDefaultDeckId(type, current);
    return current;
}

void SaveMatchDefaultDeckId(TYPE type, std::uint32_t deckId) {
    // The whole list is loaded and written back, so the choices for other kinds of match are kept.
    auto list = LocalSaveData::LoadMatchDeckIdList().value_or(MatchDeckIdList{});
    list.config[type] = deckId;
    LocalSaveData::SaveMatchDeckIdList(list);
}

bool canChangeClub(std::uint32_t deckId) {
    return ID(deckId) != ID::NORMAL_1 && ID(deckId) != ID::LEAGUE_1 && ID(deckId) != ID::EVENT_PRAVEL;
}

std::uint32_t GetUnchangeableClubId(std::uint32_t deckId, const WorkData::User::UserWork& user) {
    return isPravelDeck(deckId) ? getPravelMatchClubId() : user.Team().EmblemId();
}

// Relies on EVENT_1 to EVENT_3 standing next to each other in the enum.
bool isEventDeck(std::uint32_t deckId) { return ID(deckId) >= ID::EVENT_1 && ID(deckId) <= ID::EVENT_3; }
bool isPravelDeck(std::uint32_t deckId) { return ID(deckId) == ID::EVENT_PRAVEL; }
std::uint32_t getPravelMatchClubId() { return pravelUser().ClubId(); }
std::uint32_t getPravelDivision() { return pravelUser().ClubDivision(); }

}    // namespace Qm::UserDeck
