/*
 * Turns the event's stored work data into answers for the screens of a set: its score, the next
 * match, prices, the event decks and the next treasure box. Nothing is cached here, so each call
 * reads the work data as it is at that moment. Levels count from 1 with NONE as 0, while matches
 * and boxes count from 0, so the lookups shift or check their index first.
 */
#include "client/modes/sets/RDCommon.h"

#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/BgManager.h"
#include "client/workdata/ExDeckWork.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/enums/Deck.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Rd.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"

namespace RDCommon {

using enum CSDEF::MATCH::RESULT;
using Qm::TextResources::GetText;
using Qm::WorkData::Work;

namespace {

auto eventUser() { return Work::Mode().Rd().EventUser(); }

// The text of a value that has one.
std::string textOf(int index, std::initializer_list<const char*> ids) {
    // An index out of range gives an empty text, so callers may pass on the -1 that stands for
    // "none".
    return index >= 0 && index < std::ssize(ids) ? GetText(ids.begin()[index]) : "";
}

}    // namespace

Routine SetBg() { return Qm::BgManager::Instance()->ShowPicture(BUNDLE_PATH, "RD_bg_01"); }

EventCommon::Days GetEventDays() {
    const auto event = Work::Mode().Rd();
    return {event.EventStartDt(), event.EventMatchEndDT(), event.EventEndDt(), event.EventRewardEndDt(), event.EventPreparationStartDt()};
}

Answer<bool> IsOnOrLeave() {
    return EventCommon::IsOnOrLeave(GetEventState(), "TXT_JD__00026", "TXT_RD__00025", Qm::SceneManager::Action::Follow, Qm::SceneNames::kRDTop,
                                    MessageDialog::Option::SpacedLeft());
}

// ---- The set -------------------------------------------------------------------------------------------------------

SetsScore GetSetsResult(const Results& results) {
    // Two defeats end the set at once, two wins don't: WIN, WIN, NONE adds up to 2 of 3 and stays
    // open. WIN, LOSE, LOSE gives LOSE; LOSE, LOSE, NONE gives ALL_LOSE; WIN, LOSE, WIN gives WIN;
    // three wins give PERFECT. With a draw among the three and fewer than two defeats the sum
    // stays below 3, so the result remains NONE.
    SetsScore score{.wins = int(std::ranges::count(results, WIN)), .losses = int(std::ranges::count(results, LOSE))};
    if (score.losses >= 2) score.result = score.wins ? SETS_RESULT::LOSE : SETS_RESULT::ALL_LOSE;
    else if (score.wins + score.losses == int(results.size())) score.result = score.losses ? SETS_RESULT::WIN : SETS_RESULT::PERFECT;
    return score;
}

int CountDecided(const Results& results) { return int(std::ranges::count_if(results, [](auto result) { return result != NONE; })); }

bool IsRivalTeamDetermined() { return eventUser().RdSet().EntryLevel() != LEVEL::NONE; }

int GetNextMatchOrder() {
    const int decided = CountDecided(eventUser().RdSet().GetMatchResults());
    return decided < CSDEF::RD::MAX_ORDER_NUM ? decided : -1;
}

// After WIN, DRAW, NONE this gives 1, where GetNextMatchOrder gives 2, because the score leaves
// draws out.
int GetCurrectMatchIndex() {
    const auto score = GetSetsResult(eventUser().RdSet().GetMatchResults());
    return score.wins + score.losses < CSDEF::RD::MAX_ORDER_NUM ? score.wins + score.losses : -1;
}

std::uint32_t GetConsumeGp() {
    const auto level = std::uint32_t(eventUser().RdSet().EntryLevel());
    // Prices are listed from the lowest level on, without an entry for NONE; the test keeps level
    // - 1 from wrapping around.
    return level ? Work::Mode().Rd().ConsumeGps()[level - 1].Value() : 0;
}

std::string GetLevelText(LEVEL level) {
    return textOf(int(level) - 1, {"TXT_RD__00009", "TXT_RD__00010", "TXT_RD__00011", "TXT_RD__00012", "TXT_RD__00079"});
}

// ---- Its decks -----------------------------------------------------------------------------------------------------

std::optional<DeckInfo> GetDeckInfo(std::uint32_t deckId) {
    const auto deck = Work::User().Decks()[deckId];
    const auto cards = deck.GetPosUserCardIds();
    // The captain's place counts from 1 and is checked against the list here, before it's used as
    // an index below.
    if (deck.DeckCat() != CSDEF::DECK::CAT::EVENT || deck.CpPosIndex() < 1 || deck.CpPosIndex() > cards.size()) return {};
    const auto card = Work::User().Cards()[cards[deck.CpPosIndex() - 1]];
    if (!card.Exists() || card.IsDeleted()) return {};
    return DeckInfo{ExDeckWork::GetFormationId(deck), card.CardId(), card.IsKira(), deck.IsLocked()};
}

int ConvSeqNoFromEventDeckId(std::uint32_t deckId) {
    // With three matches the ids 8, 9 and 10 give 0, 1 and 2; 7 and 11 give -1.
    return deckId >= FIRST_DECK && deckId < FIRST_DECK + CSDEF::RD::MAX_ORDER_NUM ? int(deckId - FIRST_DECK) : -1;
}

// Having players is judged by the first place alone. The id is checked first, so other ids never
// reach the deck lookup.
bool IsValidEventDeck(std::uint32_t deckId) { return ConvSeqNoFromEventDeckId(deckId) >= 0 && Work::User().Decks()[deckId].Pos1UserCardId(); }

std::string GetEventDeckName(std::uint32_t deckId) {
    return textOf(ConvSeqNoFromEventDeckId(deckId), {"TXT_RD__00038", "TXT_RD__00039", "TXT_RD__00040"});
}

std::vector<std::uint32_t> GetEventDeckIds() {
    std::vector<std::uint32_t> ids;
    for (const auto deck : Work::User().Decks()) if (deck.DeckCat() == CSDEF::DECK::CAT::EVENT) ids.push_back(deck.DeckId());
    return ids;
}

bool IsDuplicationDeck(std::uint32_t deckId, std::uint32_t otherId) {
    const auto cards = Work::User().Decks()[deckId].GetPosUserCardIds(), others = Work::User().Decks()[otherId].GetPosUserCardIds();
    // An empty place holds 0 and is skipped, or two decks with gaps would count as sharing a card.
    return std::ranges::any_of(cards, [&](auto card) { return card && std::ranges::find(others, card) != others.end(); });
}

// Compares each pair once and enters both decks, each of them a single time. If 8 shares with 9
// and 9 with 10, the result is 8, 9, 10.
std::vector<std::uint32_t> GetDuplicateEventDeckIds() {
    const auto decks = GetEventDeckIds();
    std::vector<std::uint32_t> shared;
    const auto collect = [&](std::uint32_t deck) { if (std::ranges::find(shared, deck) == shared.end()) shared.push_back(deck); };
    for (std::size_t i = 0; i < decks.size(); ++i)
        for (std::size_t j = i + 1; j < decks.size(); ++j)
            if (IsDuplicationDeck(decks[i], decks[j])) collect(decks[i]), collect(decks[j]);
    return shared;
}

// ---- Treasure boxes ------------------------------------------------------------------------------------------------

std::string GetTreasureBoxName(TreasureBoxId box) { return textOf(int(box), {"TXT_RD__00059", "TXT_RD__00060", "TXT_RD__00061"}); }

std::uint32_t GetTreasureBoxThreshold(TreasureBoxId box) {
    // None is -1 and would become a huge index, so it's answered before the lookup.
    return box == TreasureBoxId::None ? 0 : Work::Mode().Rd().SetsThresholds()[std::uint32_t(box)].Value();
}

// Of several that fall together it's the one that is rarest. A copper one may have been raised.
NextBox GetNextBox() {
    const auto event = Work::Mode().Rd();
    const std::uint32_t sets = event.EventUser().Common().Sets();
    NextBox next;
    std::uint32_t rarity = 0;
    int box = 0;
    for (const auto each : event.SetsThresholds()) {
        // At a multiple the full distance counts again: 10 sets with a threshold of 5 leave 5, not
        // 0. After 7 sets, thresholds of 5 and 10 both leave 3, and the tie goes to 10. The lower
        // bound of 1 prevents a division by zero.
        const std::uint32_t threshold = std::max(each.Value(), 1u), rest = threshold - sets % threshold;
        if (next.box == TreasureBoxId::None || rest < next.rest || (rest == next.rest && threshold > rarity)) {
            next = {TreasureBoxId(box), rest};
            rarity = threshold;
        }
        ++box;
    }
    // Just the kind of box is exchanged; the sets that remain are still those of the copper
    // threshold.
    if (next.box == TreasureBoxId::Copper) next.box = TreasureBoxId(event.EventUser().GgChance());
    return next;
}

}    // namespace RDCommon
